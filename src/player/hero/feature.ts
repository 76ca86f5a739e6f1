import { UI_ID_ROLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { ChooseRolePanel } from '../../widgets/ChooseRolePanel';
import { RoleTip } from '../../widgets/RoleTip';
import { HeroVo } from './HeroVo';
import { RoleModule } from './RoleModule';

/** The window of heroes, their sheet, and the lists to choose from. */
export const heroes = feature({
  windows: { [UI_ID_ROLE]: { view: () => new RoleModule() } },
  backPanels: {
    RoleTip: () => RoleTip.instance,
    ChooseRolePanel: () => ChooseRolePanel.instance,
  },
  showDetail(record) {
    if (record instanceof HeroVo) RoleTip.instance.show(record);
    return record instanceof HeroVo;
  },
});
