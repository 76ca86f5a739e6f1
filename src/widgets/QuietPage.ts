import { getLanguage } from '../core/text/LanguageManager';
import { TAP } from '../engine/component';
import { button, image, label, progressBar } from '../engine/kit';
import { type PartProps, part, skin, skinned, View } from '../engine/skin';

/** What a page says that has nothing to show. Texts may be ids. */
export interface Quiet {
  title: string | number;
  note?: string | number;
  /** Key of a picture 600 by 520; the fox sleeps where there is none. Behind closed doors: 'locked_jpg'. */
  picture?: string;
  /** How far the player has come to what opens it. */
  now?: number;
  goal?: number;
  /** Where it goes on. */
  deed?: string | number;
  press?: () => void;
}

const PICTURE = { width: 596, height: 516 };
const HEIGHT = 828;
const line = { left: 24, right: 24, align: 'center', fit: true } as const;

const QuietPageSkin = skin(
  'QuietPageSkin',
  { width: 616, height: HEIGHT, touchThrough: true },
  image('picture', { x: 10, y: 10, ...PICTURE, touchEnabled: false }),
  label('title', { look: 'headingOnPaper', ...line, y: 560 }),
  label('note', { look: 'noteOnPaper', ...line, y: 614 }),
  progressBar('bar', { centerX: 0, y: 656, width: 400, height: 34 }),
  button('btn', { centerX: 0, y: 722, width: 240, height: 72 }),
);

/** Lies on a window's `page` and says why it is empty, or what opens it: `quietPage('quiet')`, `this.quiet.show({ title })`. */
export class QuietPage extends skinned(View, QuietPageSkin) {
  private press?: () => void;

  protected override childrenCreated(): void {
    this.btn.on(TAP, () => this.press?.());
  }

  /** Without anything to say it is gone. */
  show(quiet?: Quiet): void {
    this.visible = !!quiet;
    if (!quiet) return;
    const { title, note = '', picture = 'empty_jpg', now = 0, goal, deed, press } = quiet;
    this.picture.source = picture;
    this.title.text = getLanguage(title);
    this.note.text = getLanguage(note);
    this.bar.visible = goal !== undefined;
    if (goal !== undefined) Object.assign(this.bar, { maximum: goal, value: now, text: `${now}/${goal}` });
    this.btn.visible = deed !== undefined;
    if (deed !== undefined) this.btn.text = getLanguage(deed);
    this.press = press;
    // What it doesn't say takes no room in the middle of the page.
    this.height = deed !== undefined ? HEIGHT : goal !== undefined ? 700 : 650;
  }
}
export const quietPage = <N extends string>(name: N, props: PartProps = {}) =>
  part(QuietPage)(name, { ...(props.y === undefined && props.top === undefined && { centerY: 0 }), ...props });
