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

/** Feet and scale of the heroes. No figure in the pack is higher than 540 pixels, so all heads stay below the name. */
const FEET = { x: 320, y: 490 };
const HERO_SCALE = 0.48;
/** Pixels by which everything stands higher, to leave room for the buttons below. */
const RAISED_BY = 20;
/** Height above a panel on the lowest screen. On higher screens the hall is larger. */
const STAND_HEIGHT = 580;
const quiet = { touchEnabled: false };

const hallOf = ({ quality }: HeroVo): string => `203_bg${quality}_jpg`;
const figureOf = ({ pic }: HeroVo): string => `${pic}_l`;

/** Pictures that differ from hero to hero: the hall and the figure. They can be loaded beforehand. */
export const picturesOf = (hero: HeroVo): string[] => [hallOf(hero), ...filesOf(figureOf(hero))];

const HeroStandSkin = skin(
  'HeroStandSkin',
  { width: 640, height: STAND_HEIGHT, touchThrough: true },
  group(
    'hall',
    { centerX: 0, bottom: 0, width: 640, height: STAND_HEIGHT },
    image('bg', { centerX: 0, centerY: 0, ...quiet }),
  ),
  // The plate lies above the figure, so that name and stars can always be read.
  well({ x: 172, y: 140, width: 296, height: 74, ...quiet }),
  image('quality', { x: 180, y: 143, width: 38, height: 38, ...quiet }),
  label('nameLb', { look: 'heading', size: 24, x: 222, y: 145, width: 196, align: 'center', fit: true, ...quiet }),
  image('country', { x: 422, y: 143, width: 38, height: 38, ...quiet }),
  label('intro', { look: 'count', x: 178, y: 181, width: 140, align: 'right', fit: true, ...quiet }),
  starRow('stars', { x: 326, y: 182 }),
  powerWell('zdl', { ground: 'powerWell', bottom: 18 }),
);

/**
 * A hero in the hall of his grade, with name, country, stars and power. Windows add their slots and buttons. Emits
 * 'hero' when the player taps the hero:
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

  /** The x of the power, from the middle. */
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
/** A hero's stand between the header and a panel. `bottom` is the height of everything below it. */
export const heroStand = <N extends string>(name: N, props: { bottom: number; powerX?: number }) =>
  part(HeroStand)(name, { left: 0, right: 0, top: HEADER - 16, ...props });

const slotAt = (k: number) => ({ x: k < 2 ? 20 : 522, y: 226 + (k % 2) * 122 });

/**
 * Four slots beside a hero, two on each side, with the red dots `note0` to `note3`: `standSlots('equip', { bottom },
 * (place, k) => part(EquipPic)({ ...place, type: k + 1 }))`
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
