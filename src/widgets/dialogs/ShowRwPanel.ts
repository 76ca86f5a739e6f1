import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import type { RewardNews } from '../../core/hooks';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCodeUnit } from '../../core/text/ErrorCodeUnit';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { band, celebrate } from '../../core/ui/popup';
import { SCREEN, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { strip } from '../blocks';
import { ItemRender } from '../goods/itemCells';
import { showTappedItem } from './ShowRewardPanel';

/** Pixels inside the scroller for the light around the cells. */
const LIGHT_MARGIN = 14;

/** A reward. Its name lies on the band of light. */
export class Gain extends ItemRender {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.nameLb.look = 'count';
  }
}
/** Up to so many things have larger cells. */
const FEW = 4;
const FEW_SCALE = 1.26;
const BAR_WIDTH = 600 + 2 * LIGHT_MARGIN;
const CELL_HEIGHT = 144;
const CELL_GAP = 14;
const row = { gap: CELL_GAP, padding: LIGHT_MARGIN, itemRenderer: () => Gain } as const;

/** Height of the band of light, which reaches below the buttons. */
const LIGHT_HEIGHT = 424;
const NOTE_Y = 246;
/** Height of the note. Without one, the buttons move up. */
const NOTE_HEIGHT = 50;
const ANSWER_Y = 172;

const ShowRwPanelSkin = skin(
  'ShowRwPanelSkin',
  SCREEN,
  band(
    'panel',
    { height: LIGHT_HEIGHT, centerY: 24, title: 'title', close: 'btn', hint: 'lb1' },
    strip('bar', 'list', { width: BAR_WIDTH, height: CELL_HEIGHT + LIGHT_MARGIN, ...row }),
    label('noteLb', { look: 'note', y: NOTE_Y, left: 70, right: 70, align: 'center', fit: true }),
    well(
      'grpGgl',
      { x: 532, y: 12, width: 96, height: 44 },
      label({ look: 'heading', text: 'x', x: 18, y: 2 }),
      label('lblTimes', { look: 'heading', x: 40, y: 2, width: 48, fit: true }),
    ),
  ),
  button('btn1', { centerX: 0, centerY: ANSWER_Y, width: 240, height: 72, textId: 1000002 /* 确定 */ }),
);

/** Shows what the player has just received, or will receive. */
export class ShowRwPanel extends skinned(Dialog, ShowRwPanelSkin) {
  static get instance(): ShowRwPanel {
    return single(ShowRwPanel);
  }

  protected override closeParts = ['btn1'];
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
  }

  override show(
    rewards: string,
    { title, note, rate = 1, isPreview = false, silent = isPreview }: RewardNews = {},
  ): void {
    if (!rewards) return;
    const gains = getRewards(rewards, rate);
    this.noteLb.text = note;
    this.lay(gains.length);
    super.show();
    celebrate(this, !isPreview);
    // The panel lies below the messages.
    Stage.instance.setChildIndex(this, Stage.instance.children.length - 1 - ErrorCodeUnit.idx);
    this.grpGgl.visible = false;
    this.title.text = title || getLanguage(1002011 /* 获得奖励 */);
    this.list.dataProvider = gains;
    if (!silent) SoundManager.instance.play('drop_mp3');
    tellFeatures('guideStep', Guides.gauntlet, 4);
    tellFeatures('guideStep', Guides.idle, 1);
  }

  /**
   * Sets the scale of the cells, and the height of the band. This comes before the cells are filled, as they look at the
   * scale.
   */
  private lay(count: number): void {
    const { bar } = this;
    const size = count > FEW ? 1 : FEW_SCALE;
    bar.scrollH = 0;
    bar.scaleX = bar.scaleY = size;
    const taller = this.noteLb.text ? 0 : -NOTE_HEIGHT;
    this.panel.height = LIGHT_HEIGHT + taller;
    this.btn1.pin({ centerY: ANSWER_Y + taller / 2 });
    // The picture stands in the left part of a cell, so the row moves to the right.
    bar.x = (640 - bar.width * size) / 2 + 7 * size;
    bar.y = 143 - (bar.height * size) / 2;
  }

  /** Shows rewards that were multiplied, and by how much. */
  showXb(rewards: string, times: number): void {
    this.show(rewards, { rate: times });
    this.grpGgl.visible = true;
    this.lblTimes.text = times;
  }

  protected override dismiss(): void {
    super.dismiss();
    tellFeatures('guideStep', Guides.gauntlet, 5);
    tellFeatures('guideStep', Guides.idle, 2);
  }
}
