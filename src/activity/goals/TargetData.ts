import type { TaskVo, TitleVo } from '../../config/tables/goals';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Daily goals, achievements and the campaign's rewards. */
export class TargetData extends Data.with({ update: 0, noteChange: 0, titleUpdata: 0 }) {
  static get instance(): TargetData {
    return single(TargetData);
  }

  /** An achievement or the office waits for the player. */
  canNote = false;
  /** The title that the player bears; 0 for none. */
  curTitleId = 0;
  /** Level of the achievements. */
  achieveLv = 0;
  /** Stage of the last chapter's reward that was claimed. */
  hasRewardId = 0;
  /** Tasks of the day and the week. */
  readonly taskList: TaskVo[] = [];
  /** One of each group: the one that the player is at. */
  readonly achieveList: TaskVo[] = [];
  /** All that there are, once their table is read. */
  readonly titles: TitleVo[] = [];

  /** Whether anything waits behind the button of the goals. */
  override getNoteAll(): boolean {
    return this.canNote;
  }

  hasAchieveGroup(group: number): boolean {
    return this.achieveList.some((task) => task.group === group);
  }
}
