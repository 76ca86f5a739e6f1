import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { GameData } from '../loading/gameData';
import { initXmlData } from '../loading/table';

/** A privilege: how often something may be done at each VIP level. */
export class VipPowerVo {
  id = 0;
  name = '';
  /** Without VIP. */
  base_num = 0;

  timesVip(vip = RoleData.instance.vip): number {
    return (this as any)[`vip_${vip}_num`] ?? 0;
  }
}

export class VipPowerDefinition {
  static get instance(): VipPowerDefinition {
    return single(VipPowerDefinition);
  }

  readonly list = initXmlData(VipPowerVo, GameData.instance.getXML('vip_permission'));

  hasPrivilege(id: number): boolean {
    return this.list[id]?.timesVip() > 0;
  }
}
