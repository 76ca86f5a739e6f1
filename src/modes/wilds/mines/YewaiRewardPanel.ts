/*
 * Shows the owner and the loot of another player's mine, and sends the request to rob it. `show`
 * keeps the mine, and `rob` checks it again when the player agrees, because its state can change
 * while the dialog is open. A check that fails gives a message instead of a request.
 */
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { timeLeft } from '../../../core/time/countdown';
import { single } from '../../../engine/single';
import { RobPop } from '../../../widgets/modes/RobPop';
import { SingleRoleData } from '../../profiles/SingleRoleData';
import { YewaiDefinition } from '../tables';
import { YewaiData, type YewaiDiggingsInfo } from '../YewaiData';
import { YewaiLueduoEvent } from '../YewaiEvents';
import { TRIES } from './rules';

/** Asks whether to rob another player's mine, and shows what the player would get. */
export class YewaiRewardPanel extends RobPop {
  static get instance(): YewaiRewardPanel {
    return single(YewaiRewardPanel);
  }

  protected readonly words = [1002835 /* 邻家矿洞 */, 1002809 /* 若能取胜，可以夺… */, 1002826 /* 掠夺 */] as const;
  private mine!: YewaiDiggingsInfo;

  protected override childrenCreated(): void {
    // The base class has to create the note first. The colon is added here and not in `show`,
    // where each opening would add another.
    super.childrenCreated();
    this.note.text += ':';
  }

  override show(mine: YewaiDiggingsInfo): void {
    super.show();
    this.mine = mine;
    const { type, roleBaseInfoDto } = mine;
    const { pid, nickname: name, roleid, fightingScore: power, level, vip } = roleBaseInfoDto;
    // An owner without a picture of their own, so with an empty or zero `pictureId`, appears with
    // the picture of their role.
    const picture = SingleRoleData.instance.getsingle(pid).pictureId || roleid;
    this.showVictim({ name, picture, power, level, vip, loot: YewaiDefinition.instance.getVo(type).plunder_reward });
  }

  protected rob(): void {
    const { roleBaseInfoDto, recPlunderNum, endSec } = this.mine;
    // The mine's own limits come before the player's attempts, so the message names the mine if
    // both stand in the way. With `TRIES` at 3, a mine robbed twice can be robbed once more.
    if (recPlunderNum >= TRIES) ErrorCode.addCode(Codes.minePlundered);
    else if (timeLeft(endSec) <= 0) ErrorCode.addCode(Codes.mineOver);
    else if (YewaiData.instance.plunderNum <= 0) ErrorCode.addCode(Codes.noPlunders);
    else MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiLueduoEvent({ pid: Number(roleBaseInfoDto.pid) }));
  }
}
