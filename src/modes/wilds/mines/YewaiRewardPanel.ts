import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { single } from '../../../engine/single';
import { RobPop } from '../../../widgets/modes/RobPop';
import { SingleRoleData } from '../../profiles/SingleRoleData';
import { YewaiDefinition } from '../tables';
import { YewaiData, type YewaiDiggingsInfo } from '../YewaiData';
import { YewaiLueduoEvent } from '../YewaiEvents';

/** Asks whether to rob another player's mine, and shows what the player would get. */
export class YewaiRewardPanel extends RobPop {
  static get instance(): YewaiRewardPanel {
    return single(YewaiRewardPanel);
  }

  protected readonly words = [1002835 /* 邻家矿洞 */, 1002809 /* 若能取胜，可以夺… */, 1002826 /* 掠夺 */] as const;
  private pid = 0;

  override show({ type, roleBaseInfoDto }: YewaiDiggingsInfo): void {
    super.show();
    const { pid, nickname: name, roleid, fightingScore: power, level, vip } = roleBaseInfoDto;
    this.pid = Number(pid);
    const picture = SingleRoleData.instance.getsingle(pid).pictureId || roleid;
    this.showVictim({ name, picture, power, level, vip, loot: YewaiDefinition.instance.getVo(type).plunder_reward });
  }

  protected rob(): void {
    if (YewaiData.instance.plunderNum > 0) {
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiLueduoEvent({ pid: this.pid }));
    } else ErrorCode.addCode(Codes.noPlunders);
  }
}
