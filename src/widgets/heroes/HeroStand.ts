import { filesOf, type MovieClip } from '../../core/anim/MovieClip';
import { HEADER, powerWell, redDot, well } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { type Component, TAP } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { each, part, type SkinNode, skin, skinned, View } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RollingNumber } from '../RollingNumber';
import { setHero } from './heroCells';
import { starRow } from './StarRow';

/** Place and size of the heroes: in the pack none is higher than 540, so every head stays below the name. */
const FEET = { x: 320, y: 490 };
const HERO_SCALE = 0.48;
/** How much higher all of it stands, for the buttons below. */
const RAISED_BY = 20;
/** Height of the screen above a panel of usual height. On higher screens the hall grows around the hero's feet. */
const STAND_HEIGHT = 580;
const quiet = { touchEnabled: false };

const hallOf = ({ quality }: HeroVo): string => `203_bg${quality}_jpg`;
const figureOf = ({ pic }: HeroVo): string => `${pic}_l`;

/** What belongs to no group, as each hero has another hall and figure. */
export const picturesOf = (hero: HeroVo): string[] => [hallOf(hero), ...filesOf(figureOf(hero))];

const HeroStandSkin = skin(
  'HeroStandSkin',
  { width: 640, height: STAND_HEIGHT, touchThrough: true },
  group(
    'hall',
    { centerX: 0, bottom: 0, width: 640, height: STAND_HEIGHT },
    image('bg', { centerX: 0, centerY: 0, ...quiet }),
  ),
  // The plate lies before horns and feelers: name and stars are read on it, whatever the hall is like.
  well({ x: 172, y: 140, width: 296, height: 74, ...quiet }),
  image('quality', { x: 180, y: 143, width: 38, height: 38, ...quiet }),
  label('nameLb', { look: 'heading', size: 24, x: 222, y: 145, width: 196, align: 'center', fit: true, ...quiet }),
  image('country', { x: 422, y: 143, width: 38, height: 38, ...quiet }),
  label('intro', { look: 'count', x: 178, y: 181, width: 140, align: 'right', fit: true, ...quiet }),
  starRow('stars', { x: 326, y: 182 }),
  powerWell('zdl', { ground: 'powerWell', bottom: 18 }),
);

/**
 * The hero on show in the hall of the grade: name, country, stars, power. Slots, rings and buttons of the window lie on
 * it. A tap on the hero is told in 'hero'.
 *
 *     heroStand('stand', { bottom: 472 })      this.stand.show(hero)
 */
class HeroStand extends skinned(View, HeroStandSkin) {
  figure?: MovieClip;
  private hero?: HeroVo;
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    this.power = new RollingNumber(this.zdl, (value) => powerText(value));
  }

  /** How far from the middle the power stands. */
  set powerX(centerX: number) {
    this.powerWell.pin({ centerX });
  }

  show(hero: HeroVo): void {
    const { id, quality, star, country, intro2, fighting } = hero;
    this.bg.source = hallOf(hero);
    this.quality.source = `ui_q${quality}_png`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.intro.text = `【${intro2}】`;
    setHero(this.nameLb, undefined, hero);
    this.stars.show(star);
    const grown = this.height / STAND_HEIGHT;
    this.hall.scale.set(grown);
    this.hall.pin({ bottom: (STAND_HEIGHT - FEET.y) * (1 - grown) + RAISED_BY * grown });
    this.figure = UIUtil.showMc(this.hall, figureOf(hero), { name: 'model', ...FEET, scale: HERO_SCALE });
    if (this.figure && !this.figure.touchEnabled) {
      this.figure.touchEnabled = true;
      this.figure.on(TAP, () => this.emit('hero', this.hero));
    }
    if (id === this.hero?.id) this.power.rollTo(fighting);
    else this.power.show(fighting);
    this.hero = hero;
  }
}
/** A hero's stand, from below the header down to the panel: `bottom` is that panel's upper edge. */
export const heroStand = <N extends string>(name: N, props: { bottom: number; powerX?: number }) =>
  part(HeroStand)(name, { left: 0, right: 0, top: HEADER - 16, ...props });

const slotAt = (k: number) => ({ x: k < 2 ? 20 : 522, y: 226 + (k % 2) * 122 });

/**
 * Four slots beside the hero on its stand, two on each side, with red dots `note0` to `note3`:
 * `standSlots('equip', { bottom }, (place, k) => part(EquipPic)({ ...place, type: k + 1 }))`
 */
export const standSlots = <N extends string, K extends Component>(
  name: N,
  props: { bottom: number },
  slot: (place: { x: number; y: number }, k: number) => SkinNode<any, K>,
) =>
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER - 16, ...props },
    group(
      'slots',
      { width: 640, height: STAND_HEIGHT, centerY: 0 },
      each(name, 4, (k) => slot(slotAt(k), k)),
      each('note', 4, (k) =>
        redDot('note', { right: undefined, top: undefined, x: slotAt(k).x + 78, y: slotAt(k).y - 4 }),
      ),
    ),
  );
