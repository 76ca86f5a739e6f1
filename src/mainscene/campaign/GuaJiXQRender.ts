/*
 * Draws the small card above a stage from the stage that `GuaJiXQModule` puts into `data`, and
 * leaves taps to that module.
 */
import { getRewards } from '../../config/formats/rewards';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { UIUtil } from '../../core/util/UIUtil';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { iconOf } from '../../widgets/goods/itemCells';
import { GuaJiXQData } from './GuaJiXQData';
import type { BattleVo } from './tables';

/**
 * Children take no touches, so a tap anywhere on the card counts for the card itself, where the
 * module listens.
 */
const GuaJiXQRenderSkin = skin(
  'GuaJiXQRenderSkin',
  { width: 90, height: 100, touchChildren: false },
  image('bg', { source: '257_json.card', width: 90, height: 100 }),
  image('pic', { x: 9, y: 7, width: 72, height: 72 }),
  image('chip', { source: 'ui_json.chip', x: 6, y: 6, visible: false }),
);

/** The chest of a stage on the map, with the first thing in it. It shines when it can be claimed. */
export class GuaJiXQRender extends skinned(ListRenderer<BattleVo>, GuaJiXQRenderSkin) {
  protected refresh(): void {
    const { id, gk_reward } = this.data;
    const [first] = getRewards(gk_reward);
    // A stage without rewards hides the whole card, so its old picture and light can stay as they
    // are.
    this.visible = !!first;
    if (!first) return;
    this.pic.source = iconOf(first);
    this.chip.visible = first instanceof DebrisVo;
    // Runs for chests that can't be claimed too, because a reused card may still have the light of
    // another stage. Index 1 puts the light in front of `bg` and behind `pic`.
    const light = GuaJiXQData.instance.isClaimable(id) ? 'kelingfangxing' : '';
    UIUtil.showMc(this, light, { name: 'light', x: 45, y: 43, index: 1 });
  }
}
