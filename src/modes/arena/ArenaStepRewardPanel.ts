/*
 * Lists the ladder's rewards in one dialog, with the steps above and the ranks of the highest step
 * below. Both lists take their rows straight from the configuration tables and share one renderer,
 * which tells the two kinds of row apart by class. Taps on items are handled once for the whole
 * dialog.
 */
import { getRewards } from '../../config/formats/rewards';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { label } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { stepPic } from './ArenaStepPic';
import { KING } from './rules';
import { ArenaKingDefinition, type ArenaKingVo, ArenaStepDefinition, ArenaStepVo } from './tables';

const ArenaStepRewardRenderSkin = skin(
  'ArenaStepRewardRenderSkin',
  { width: 552, height: 106 },
  card({}),
  stepPic('emblem', { x: 6, y: 6, scaleX: 0.6, scaleY: 0.6 }),
  label('rankLb', { look: 'onPaper', x: 92, y: 38, width: 124, align: 'center', fit: true }),
  scrollList('bar', 'list', {
    x: 222,
    y: 8,
    width: 322,
    height: 92,
    itemRenderer: () => BossRWRender,
    layout: row({ hgap: GAP }),
  }),
);

/** The weekly reward of a step, or of a rank on the highest step. */
class ArenaStepRewardRender extends skinned(ListRenderer<ArenaStepVo | ArenaKingVo>, ArenaStepRewardRenderSkin) {
  /**
   * The emblem is scaled to 0.6, so text of size 27 appears at about 16.
   */
  protected override childrenCreated(): void {
    this.emblem.lvTxt.size = this.emblem.wzLb.size = 27;
  }
  protected refresh(): void {
    const { name, reward } = this.data;
    if (this.data instanceof ArenaStepVo) this.emblem.setData(this.data.id, this.data.star);
    else {
      // The order matters: setData makes the name and the star with its number visible, and only
      // then can setOtherVisible hide them and leave the bare picture.
      this.emblem.setData(KING, 1);
      this.emblem.setOtherVisible(false);
      // Without the text below it, the picture is 100 × 0.6 = 60 high, so y = 22 puts it near the
      // middle of the row of 106. The other branch never sets y back, which works because each
      // list holds one kind of row.
      this.emblem.y = 22;
    }
    this.rankLb.text = name;
    this.list.dataProvider = getRewards(reward);
  }
}

/**
 * Shared by both lists. The width equals that of the renderer's skin.
 */
const rows = { x: PADDING, width: 552, itemRenderer: () => ArenaStepRewardRender, layout: column({ vgap: GAP }) };

const ArenaStepRewardPanelSkin = skin(
  'ArenaStepRewardPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 880, textId: 1002306 /* 奖励一览 */, close: 'btn' },
    // “每周一零点按段位发放，当周至少要…”
    label('note0', { look: 'noteOnPaper', left: 24, right: 24, y: 50, textId: 1002324, align: 'center', fit: true }),
    scrollList('bar0', 'steps', { ...rows, y: 82, height: 440 }),
    // “登上天川的前五十名，另有这些奖励”
    label('note1', { look: 'noteOnPaper', left: 24, right: 24, y: 534, textId: 1002325, align: 'center', fit: true }),
    scrollList('bar1', 'places', { ...rows, y: 566, height: 290 }),
  ),
);

/** Shows the rewards of all steps on the ladder. */
export class ArenaStepRewardPanel extends skinned(Dialog, ArenaStepRewardPanelSkin) {
  static get instance(): ArenaStepRewardPanel {
    return single(ArenaStepRewardPanel);
  }

  /**
   * The tables don't depend on the player's progress, so the lists are filled here and not on each
   * show.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.steps.dataProvider = ArenaStepDefinition.instance.list;
    this.places.dataProvider = ArenaKingDefinition.instance.list;
    this.on(TAP, showTappedItem);
  }
}
