/*
 * Draws one seat of the final as a small card, either with the player's portrait, server number
 * and name, or with a waiting text when the seat is free; show takes the player and the side and
 * lays out both cases.
 */
import { getLanguage } from '../../../core/text/LanguageManager';
import { lacquer } from '../../../core/ui/style';
import { image, label } from '../../../engine/kit';
import { part, skin, skinned, View } from '../../../engine/skin';
import { RoleData } from '../../../player/RoleData';
import { setHero1 } from '../../../widgets/heroes/heroCells';
import type { Finalist } from '../CrossServiceData';

const FACE_SIZE = 38;

const CrossFinalRenderSkin = skin(
  'CrossFinalRenderSkin',
  { width: 132, height: 80, touchEnabled: false, touchChildren: false },
  lacquer({ left: 0, right: 0, top: 0, bottom: 0 }),
  image('pic', { x: 10, y: 8, width: FACE_SIZE, height: FACE_SIZE }),
  label('s', { look: 'note', x: 58, y: 16, width: 56, align: 'center', fit: true }),
  label('nameLb', { look: 'count', size: 18, x: 12, y: 47, width: 108, align: 'center', fit: true }),
);

/** A player in the final. The portrait is at the outer edge on both sides. */
class CrossFinalRender extends skinned(View, CrossFinalRenderSkin) {
  show(player: Finalist | undefined, isRight: boolean): void {
    this.pic.visible = this.s.visible = !!player;
    // On the right side the portrait goes to 132 - 10 - 38 = 84, which leaves the same 10 pixels
    // to the outer edge as on the left.
    this.pic.x = isRight ? 132 - 10 - FACE_SIZE : 10;
    this.s.x = isRight ? 18 : 58;
    this.nameLb.y = player ? 47 : 27;
    this.nameLb.text = player ? player.name : getLanguage(1005278 /* 虚位以待 */);
    if (!player) return;
    this.s.text = `s${player.sid}`;
    setHero1(this.pic, player.pictureId);
    // Ids are compared as text, so a number and a string with the same digits count as the same
    // player.
    this.nameLb.look = String(player.pid) === String(RoleData.instance.pid) ? 'gain' : 'count';
  }
}
export const finalist = part(CrossFinalRender);
