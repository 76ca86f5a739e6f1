/*
 * Ties the gauntlet to the shared chain of fights: it supplies the window, the war type and the
 * next fight, and redraws the window through `update`.
 */
import { Wars } from '../../config/wars';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { FightChain } from '../../widgets/modes/FightChain';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleDefinition } from './tables';

/** A series of the gauntlet's fights. Each starts by itself after the last one. */
export class GauntletChain extends FightChain {
  static get instance(): GauntletChain {
    return single(GauntletChain);
  }

  protected key = 'GgzjBattlePanelState';
  protected window = UI_ID_GGZJBATTLE;
  protected warType = Wars.gauntlet;
  /**
   * Gives no fight if the table has none for `level`, or if the player's level is below its
   * `lord_level`. An equal level is enough.
   */
  protected next = () => {
    const fight = GgzjBattleDefinition.instance.find(GgzjBattleData.instance.level);
    return fight && fight.lord_level <= RoleData.instance.level ? fight.id : undefined;
  };
  protected show = () => GgzjBattleData.instance.update++;
}
