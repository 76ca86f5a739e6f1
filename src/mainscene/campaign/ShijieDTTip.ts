import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ChainTip } from '../../widgets/modes/ChainTip';

/** Tells that the campaign's bosses are fought automatically. */
export class ShijieDTTip extends ChainTip {
  static get instance(): ShijieDTTip {
    return single(ShijieDTTip);
  }

  desZhd(): void {
    RoleData.instance.autoFight = false;
    this.desThis();
  }
}
