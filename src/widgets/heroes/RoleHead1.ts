/*
 * Draws a portrait cut to a circle inside a frame, with an optional level badge. The badge stays
 * hidden until `lv` is set, and `showLv` can hide it again without losing the number.
 */
import { Graphics } from 'pixi.js';
import { assign } from '../../engine/assign';
import { draw } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { setHero1 } from './heroCells';

/** The middle of the round portrait. */
const CENTRE = 50;
const RADIUS = 42;

const RoleHead1Skin = skin(
  'RoleHead1Skin',
  { width: 104, height: 100, touchChildren: false },
  image({ source: 'tipBtn_json.headBack' }),
  image('pic', { x: 2, y: 4, width: 96, height: 96 }),
  image({ source: 'tipBtn_json.head' }),
  image('lvBg', { source: 'tipBtn_json.level', x: 68, y: 58 }),
  label('lvLb', { look: 'count', size: 18, x: 69, y: 65, width: 34, align: 'center', fit: true }),
);

/** The round portrait of a player, with the level. */
export class RoleHead1 extends skinned(View, RoleHead1Skin) {
  protected override childrenCreated(): void {
    // The circle reaches from 8 to 92 in both directions, so the corners of the square picture do
    // not stick out of the frame.
    this.pic.mask = draw(this, new Graphics().circle(CENTRE, CENTRE, RADIUS).fill(0xffffff));
    this.showLv(false);
  }

  /** The portrait: 0 is the man, 1 the woman, and any other number a hero. */
  set sex(pictureId: number) {
    setHero1(this.pic, pictureId);
  }
  set lv(level: number) {
    this.lvLb.text = level;
    // Three digits need more room. Level 100 moves the badge from x 68 to 62 and widens it from 36
    // to 48, so its middle stays at 86.
    const wide = level > 99 ? 12 : 0;
    assign(this.lvBg, { x: 68 - wide / 2, width: 36 + wide });
    assign(this.lvLb, { x: 69 - wide / 2, width: 34 + wide });
    this.showLv();
  }

  showLv(visible = true): void {
    this.lvLb.visible = this.lvBg.visible = visible;
  }
}
export const roleHead = part(RoleHead1);
