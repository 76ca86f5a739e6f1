import { UI_ID_BOAT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { single } from '../../engine/single';
import { RobPop } from '../../widgets/modes/RobPop';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { BoatFireEvent } from './BoatEvents';
import { BoatDefinition, type BoatVo } from './tables';

/** A robber gets what the boat earns in this many seconds. */
const ROBBED_SECONDS = 60;

/** Asks whether to rob another player's boat, and shows what the player would get. */
export class BoatFireRewardPanel extends RobPop {
  static get instance(): BoatFireRewardPanel {
    return single(BoatFireRewardPanel);
  }

  protected readonly words = [1002206 /* 打劫 */, 1002243 /* 不用交手，趁火势… */, 1002206 /* 打劫 */] as const;
  private pid: number | string = 0;

  override show({ pid, type, rolename: name, unionName, roleid, fightingScore: power, level, vip }: BoatVo): void {
    super.show();
    this.pid = pid;
    const picture = SingleRoleData.instance.getsingle(pid).pictureId || roleid;
    const { base_reward: loot, navigate } = BoatDefinition.instance.getVo(type);
    this.showVictim({ name, country: unionName, picture, power, level, vip, loot, share: ROBBED_SECONDS / navigate });
  }

  protected rob(): void {
    MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatFireEvent({ id: this.pid }));
  }
}
