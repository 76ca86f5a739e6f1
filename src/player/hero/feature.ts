import { UI_ID_ROLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { ChooseRolePanel } from '../../widgets/heroes/ChooseRolePanel';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { HeroVo } from './HeroVo';
import { RoleModule } from './RoleModule';
import { UnitDefinition } from './tables';

/** The window of heroes, their sheet, and the lists to choose from. */
export const heroes = feature({
  windows: { [UI_ID_ROLE]: { view: () => new RoleModule() } },
  backPanels: {
    RoleTip: () => RoleTip.instance,
    ChooseRolePanel: () => ChooseRolePanel.instance,
  },
  rewardKinds: { hero: (id) => UnitDefinition.instance.getHero(id) },
  logValues: { 5: (value) => UnitDefinition.instance.getHero(Number(value)).name },
  showDetail(record) {
    if (record instanceof HeroVo) RoleTip.instance.show(record);
    return record instanceof HeroVo;
  },
});
