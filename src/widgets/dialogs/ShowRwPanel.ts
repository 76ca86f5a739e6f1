import { getRewards } from '../../config/formats/rewards';
import { type RewardNews, tellFeatures } from '../../core/feature';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCodeUnit } from '../../core/text/ErrorCodeUnit';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, closeHint, cover, paper, ribbonTitle, scrollList, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ItemRender } from '../itemCells';
import { Dialog } from './Dialog';
import { showTappedItem } from './ShowRewardPanel';

/** Room for the light around the cells, inside the scroller. */
const LIGHT = 14;
/** Where the row begins, by the number of its cells. */
const starts = [275, 275, 226, 170, 114];
const MANY = 90;
const RIGHT = 566;

export const ShowRwPanelSkin = skin(
  'ShowRwPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  image({
    source: 'kit_json.rays',
    centerX: 0,
    centerY: -150,
    width: 620,
    height: 620,
    alpha: 0.7,
    touchEnabled: false,
  }),
  group(
    'panel',
    { width: 640, height: 356, centerY: 0 },
    paper({ width: 560, top: 0, bottom: 0 }),
    ribbonTitle('title', { y: -36, width: 400 }),
    label('lb0', {
      look: 'noteOnPaper',
      y: 40,
      height: 56,
      left: 70,
      right: 70,
      align: 'center',
      verticalAlign: 'middle',
    }),
    scrollList('bar', 'list', {
      y: 96,
      height: 146,
      itemRenderer: () => ItemRender,
      layout: row({ hgap: 2, padding: { left: LIGHT, top: LIGHT, right: LIGHT } }),
    }),
    group(
      'grpGgl',
      { x: 452, y: 46, width: 120, height: 40 },
      well(
        { x: 0, width: 120, height: 40 },
        label({ look: 'heading', text: 'x', x: 18, y: 2 }),
        label('lblTimes', { look: 'heading', x: 36, y: 2, width: 74, fit: true }),
      ),
    ),
    button('btn1', { centerX: 0, y: 264, width: 170 }),
    closeButton('btn', { x: 556, y: -14 }),
    closeHint('lb1'),
  ),
);

/** Shows what the player has just received. */
export class ShowRwPanel extends skinned(Dialog, ShowRwPanelSkin) {
  static get instance(): ShowRwPanel {
    return single(ShowRwPanel);
  }

  protected override closeParts = ['btn', 'btn1'];
  protected override texts = { lb1: 1000160, btn1: 1000002 };
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
  }

  override show(rewards: string, { title, note, rate = 1, silent = false }: RewardNews = {}): void {
    if (!rewards) return;
    super.show();
    // Toasts stay above it.
    Stage.instance.setChildIndex(this, Stage.instance.children.length - 1 - ErrorCodeUnit.idx);
    this.grpGgl.visible = false;
    this.title.text = title || getLanguage(1002011);
    this.lb0.text = note;
    const items = getRewards(rewards, rate);
    this.bar.x = (starts[items.length] ?? MANY) - LIGHT;
    this.bar.width = RIGHT - this.bar.x;
    this.bar.scrollH = 0;
    this.list.dataProvider = items;
    if (!silent) SoundManager.instance.play('drop_mp3');
    tellFeatures('guideStep', 110, 4);
    tellFeatures('guideStep', 138, 1);
  }

  /** A win whose amounts are multiplied, and by how much. */
  showXb(rewards: string, times: number): void {
    this.show(rewards, { rate: times });
    this.grpGgl.visible = true;
    this.lblTimes.text = times;
  }

  protected override dismiss(): void {
    super.dismiss();
    tellFeatures('guideStep', 110, 5);
    tellFeatures('guideStep', 138, 2);
  }
}
