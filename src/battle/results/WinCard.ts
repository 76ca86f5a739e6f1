/*
 * Fills a small card with the name of the stage and the gifts won there, then lets it slide in
 * while a banner plays. `show` can be called again: it replaces the texts and gifts, and plays the
 * same banner anew. `nowBattleVo` must be set by then, as its names are read without a check.
 */
import { getRewards } from '../../config/formats/rewards';
import { MovieClip } from '../../core/anim/MovieClip';
import { come, jumpUp } from '../../core/anim/motion';
import { paper } from '../../core/ui/style';
import { label, list, row } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Gift } from './Gift';

const CARD_WIDTH = 448;
/** Scale of the gifts, around their middle. */
const GIFT_SCALE = 0.74;
/** Pixels between two gifts. */
const GIFT_GAP = -9;
const MOST_WIDTH = CARD_WIDTH - 24;

const WinCardSkin = skin(
  'WinCardSkin',
  { width: CARD_WIDTH, height: 172, touchEnabled: false, touchChildren: false },
  paper(
    { y: 22, width: CARD_WIDTH, height: 150 },
    label('stage', { look: 'onPaper', size: 20, x: 16, y: 46, width: CARD_WIDTH - 32, align: 'center', fit: true }),
    list('list', { y: 72, itemRenderer: () => Gift, layout: row({ hgap: GIFT_GAP }) }),
  ),
);

/** A card for a stage that was won by itself: its name, and its gifts. The rest of the screen stays free. */
class WinCard extends skinned(View, WinCardSkin) {
  private banner?: MovieClip;

  show(rewards?: string): void {
    const { city_name, subtitle } = RoleData.instance.nowBattleVo!;
    this.stage.text = `${city_name} ${subtitle}`;
    this.list.dataProvider = getRewards(rewards);
    // Gifts shrink further only if they would be wider than 424: a list 800 wide gets 424 / 800 =
    // 0.53 instead of 0.74.
    const size = Math.min(GIFT_SCALE, MOST_WIDTH / this.list.width);
    this.list.scale.set(size);
    // Centred by hand, with the scaled width, so the scale has to be known first.
    this.list.x = (CARD_WIDTH - this.list.width * size) / 2;
    this.banner ??= this.addChild(new MovieClip('arenaResult'));
    this.banner.scale.set(0.4);
    this.banner.position.set(CARD_WIDTH / 2, 54);
    this.banner.gotoAndPlay('daiji', 0, 1);
    come(this, { y: 40 }, 200);
    jumpUp([this.list], 100);
  }
}
export const winCard = part(WinCard);
