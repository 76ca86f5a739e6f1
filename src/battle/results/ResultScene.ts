import { MovieClip } from '../../core/anim/MovieClip';
import { beams } from '../../core/ui/Beams';
import { group, image } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { Company } from './Company';

const won = { backdrop: '102bg0_jpg', banner: 'arenaResult' };
const lost = { backdrop: '102bg1_jpg', banner: 'arenaDefeat' };

/** Place of the light behind winners, from the middle of the screen. */
const LIGHT_Y = -192;
/** Vertical place of the banner, in pixels. */
const BANNER_Y = 300;
/** Scale of the heroes if there is room above them. They grow around the point `FEET`. */
const LARGE_SCALE = 1.22;
const FEET = { x: 320, y: 590 };
/** Pixels that stay free between the figures and the screen's edges. */
const BLADE_MARGIN = 6;
/** Part of a taller screen's additional height by which everything here moves down. */
const SHARE_OF_SPARE = 0.3;
/**
 * Pixels in the layout of a defeat: how much higher the banner hangs, the banner's lower edge, and the room below the
 * buttons and below the figures' feet.
 */
const DEFEAT = { banner: 66, head: 232, foot: 44, feet: 24 };
/** The parts of the remaining room that stay empty above the banner and below the buttons. */
const SPARE = { above: 0.15, below: 0.35 };

const ResultSceneSkin = skin(
  'ResultSceneSkin',
  { left: 0, right: 0, top: 0, bottom: 0, touchChildren: false },
  image('backdrop', { centerY: 0 }),
  beams('shine', { centerX: 0, centerY: LIGHT_Y, width: 1800, height: 1800, tint: 0xfff3b8 }),
  part(Company)('company'),
  group('banner', { x: FEET.x }),
);

/** Behind the result the player's heroes jump for joy in the light, or hang their heads in the rain. */
class ResultScene extends skinned(View, ResultSceneSkin) {
  private rain?: MovieClip;

  /** `isHigh` tells whether there is room above the heroes. */
  show(hasWon: boolean, isHigh: boolean): void {
    const { backdrop, banner } = hasWon ? won : lost;
    this.backdrop.source = backdrop;
    this.shine.visible = hasWon;
    for (const last of [...this.banner.children]) last.destroy();
    this.banner.addChild(new MovieClip(banner)).gotoAndPlay('daiji', 0, 1);
    this.rain?.removeFromParent();
    if (!hasWon) {
      this.rain ??= new MovieClip('arenaRain');
      this.rain.position.set(FEET.x, this.height / 2);
      this.addChildAt(this.rain, 1);
    }
    this.company.show(hasWon, isHigh);
  }

  /** The screen is taller than usual by `additional`, and the heroes stand below their place by `lower`. */
  place(additional: number, lower: number, isHigh: boolean): void {
    const down = additional * SHARE_OF_SPARE;
    const scale = Math.min(isHigh ? LARGE_SCALE : 1, (FEET.x - BLADE_MARGIN) / this.company.reach);
    this.company.scale.set(scale);
    this.company.position.set(FEET.x * (1 - scale), FEET.y * (1 - scale) + down + lower);
    this.banner.y = BANNER_Y + down;
  }

  /**
   * Places the parts after a defeat. `height` is the screen's, and `paper` that of the paper with its buttons. Returns
   * the paper's upper edge.
   */
  placeLost(height: number, paper: number): number {
    const { company } = this;
    const { banner, head, foot, feet } = DEFEAT;
    const room = height - head - feet - paper - foot;
    const scale = Math.min(LARGE_SCALE, (FEET.x - BLADE_MARGIN) / company.reach, room / company.tall);
    const spare = room - company.tall * scale;
    const top = height - foot - paper - spare * SPARE.below;
    company.scale.set(scale);
    company.position.set(FEET.x * (1 - scale), top - feet - FEET.y * scale);
    this.banner.y = BANNER_Y - banner + spare * SPARE.above;
    return top;
  }
}
export const resultScene = part(ResultScene);
