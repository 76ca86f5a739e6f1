import { SCENE_ID_MAIN, UI_ID_BOAT, UI_ID_YEWAI } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { getLanguage } from '../../core/text/LanguageManager';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { CornerNotice, NOTICE, noticeFrame } from '../../widgets/CornerNotice';
import { visit } from '../../widgets/visit';
import { SeigeData } from './SeigeData';
import { SeigeAuthChangeEvent } from './SeigeEvents';
import { SeigeAuthDefinition } from './tables';

/** For each right, its name, the picture and the way to the place where it helps. */
export const favours: Record<number, { name: number; pic: string; way: string }> = {
  1: { name: 1002637 /* 护航令 */, pic: 'tipBtn_json.fun_23', way: `1,${UI_ID_BOAT},0` },
  2: { name: 1002638 /* 采矿令 */, pic: 'tipBtn_json.fun_38', way: `1,${UI_ID_YEWAI},0` },
  3: { name: 1002639 /* 巡游令 */, pic: 'tipBtn_json.fun_3', way: `0,${SCENE_ID_MAIN},0` },
};

/** News that a player has opened a right for everybody. */
class SeigeAuthOpenPanel extends skinned(
  CornerNotice<number>,
  skin(
    'SeigeAuthOpenPanelSkin',
    NOTICE,
    noticeFrame(
      image('pic', { x: 10, y: 12, width: 60, height: 60 }),
      label('effectLb', { look: 'count', size: 18, x: 80, y: 42, width: 124, fit: true }),
    ),
  ),
) {
  static get instance(): SeigeAuthOpenPanel {
    return single(SeigeAuthOpenPanel);
  }

  /** Each notice stays until the player taps it. */
  protected readonly time = Number.POSITIVE_INFINITY;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.text = getLanguage(1002661 /* 前往 */);
  }

  override show(right: number): void {
    this.add(right);
  }
  protected override isDue(right: number): boolean {
    return SeigeData.instance.hasAuth(right);
  }
  protected tell(right: number): void {
    this.pic.source = favours[right].pic;
    this.title.text = `${getLanguage(1002639 /* 巡游令… */ + right)} ${SeigeData.instance.authList[right]?.name ?? ''}`;
    this.effectLb.text = getLanguage(1002661 /* 前往… */ + right);
  }
  protected follow(right: number): void {
    visit(favours[right].way);
  }
}

/** Updates the rights when one opens, ends, or can be opened by the player. */
export const SeigeAuthChangeCommand = command(SeigeAuthChangeEvent, ({ data }) => {
  if (!data) return;
  const siege = SeigeData.instance;
  for (const state of [data].flat()) {
    siege.setAuth(Object.assign(SeigeAuthDefinition.instance.getVo(state.authId), state));
    if ((state.time ?? 0) > 0 && GuideData.instance.isEnd()) SeigeAuthOpenPanel.instance.show(state.authId);
  }
  siege.authChange++;
});
