import { assign } from '../../engine/assign';
import { Button } from '../../engine/button';
import { holder } from '../../engine/skin';
import type { TextLook } from '../../engine/theme';

/** An underlined text that leads somewhere. It has no ground of its own. */
export class LinkButton extends Button {
  constructor() {
    super();
    assign(this, { kind: 'plain', look: 'gain', height: 40 });
    this.caption.setLooks({ underline: true, size: 20 });
  }
}
/** `linkButton('lb', { textId: 1005130, x: 474, y: 280, width: 150 })` */
export const linkButton = holder<LinkButton, { textId?: number; look?: TextLook }>(LinkButton);

/** A picture with a word below it that leads somewhere. On paper, use `look: 'noteOnPaper'`. */
class SignButton extends Button {
  constructor() {
    super();
    assign(this, { kind: 'plain', look: 'count', width: 76, height: 84 });
  }

  protected override arrange(): void {
    this.picture.pin({ top: 0, centerX: 0 });
    assign(this.picture, { width: 62, height: 62 });
    this.caption.pin({ left: 0, right: 0, bottom: 0 });
    this.caption.setLooks({ align: 'center', fit: true });
  }
}
/** `signButton('tujianBtn', { up: '203_json.book', textId: 1002921, x: 552, y: 219 })` */
export const signButton = holder<SignButton, { up: string; textId?: number; text?: string; look?: TextLook }>(
  SignButton,
);
