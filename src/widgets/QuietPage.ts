import { getLanguage } from '../core/text/LanguageManager';
import { TAP } from '../engine/component';
import { button, group, image, label, progressBar } from '../engine/kit';
import { type PartProps, part, skin, skinned, View } from '../engine/skin';

/** What a page says that has nothing to show. Texts may be ids. */
export interface Quiet {
  title: string | number;
  note?: string | number;
  /** Key of a picture of `content/art/quiet.ts`; the fox sleeps where there is none. Behind closed doors: 'locked_jpg'. */
  picture?: string;
  /** How far the player has come to what opens it. */
  now?: number;
  goal?: number;
  /** Where it goes on. */
  deed?: string | number;
  press?: () => void;
}

const line = { left: 24, right: 24, align: 'center', fit: true } as const;
/** Of the picture, that there is nothing but sky: it grows with the page. */
const SKY = { top: 124, bottom: 350 };
/** Free of a panel's edge. */
const EDGE = 10;

const QuietPageSkin = skin(
  'QuietPageSkin',
  { width: 616, height: 650, touchThrough: true },
  image('picture', { left: EDGE, right: EDGE, top: EDGE, bottom: EDGE, touchEnabled: false }),
  group(
    'sky',
    { left: EDGE, right: EDGE, ...SKY, touchThrough: true },
    group(
      'says',
      { left: 0, right: 0, centerY: 0, touchThrough: true },
      label('title', { look: 'heading', ...line }),
      label('note', { look: 'note', ...line, y: 46 }),
      progressBar('bar', { centerX: 0, y: 86, width: 400, height: 34 }),
      button('btn', { centerX: 0, y: 138, width: 240, height: 72 }),
    ),
  ),
);

/** Fills a window's `page` and says why it is empty, or what opens it: `quietPage('quiet')`, `this.quiet.show({ title })`. */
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
    // What it doesn't say takes no room in the middle of the sky.
    this.says.height = deed !== undefined ? 210 : goal !== undefined ? 120 : note ? 70 : 36;
  }
}
export const quietPage = <N extends string>(name: N, props: PartProps = {}) =>
  part(QuietPage)(name, { ...(props.y === undefined && { top: 0, bottom: 0 }), ...props });
