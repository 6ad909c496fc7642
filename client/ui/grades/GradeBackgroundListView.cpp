/*
 * Builds the tower behind the grades from floors that are loaded one by one. A cell's first update
 * starts the load, and once the floor exists, UpdateTowerGraphic sets its look from the mission
 * state in the shared context. A later change of state reaches the cell through the list view,
 * which looks it up by its row model.
 */
#include "client/ui/grades/GradeBackgroundListView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

COMPONENT(Zav::GradeSelectTowerObject)
COMPONENT(Zav::GradeBackgroundListCell)
COMPONENT(Zav::GradeBackgroundListView)

namespace Zav {

void GradeSelectTowerObject::SetActive(bool isSuccess) {
    _normalTowerObject->SetActive(!isSuccess);
    _successTowerObject->SetActive(isSuccess);
}

void GradeBackgroundListCell::UpdateData(const GradeRow& model) {
    _data = model;
    if (!std::exchange(_initialised, true))
        LoadTowerAsync().Forget();
}

std::string GradeBackgroundListCell::GetTowerLayerName(int gradeStep) const {
    if (!_data->PreviousGradeMissionMaster)
        return "Bottom";
    return gradeStep == GradeSelectConstVariable::TopGradeStepValue ? "Top" : "Between";
}

Task<> GradeBackgroundListCell::LoadTowerAsync() {
    if (!_data->GradeMaster)
        co_return;
    const auto floor = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
        "GradeSelect_" + GetTowerLayerName(_data->GradeMaster->GradeStep));
    if (!floor || !IsAlive()) // the cell stays empty
        co_return;
    DestroyChildren(*_towerTransform);
    _towerObject = floor->Instantiate(_towerTransform.Get()).GetComponent<GradeSelectTowerObject>();
    UpdateTowerGraphic();
}

void GradeBackgroundListCell::UpdateTowerGraphic() {
    // Null while the floor loads. An update in that time is dropped, but LoadTowerAsync calls this
    // again with the state of that moment.
    if (_towerObject)
        _towerObject->SetActive(_data->IsSuccessGrade(*Context()));
}

void GradeBackgroundListView::UpdateTowerGraphic(const GradeSelectListCellModel& model) {
    // Rows are matched by address, so an equal copy of the model finds no cell.
    for (const auto& cell : Views())
        if (DataList()[cell->ID()].get() == &model)
            cell->UpdateTowerGraphic();
}

} // namespace Zav
