import { TAP, type Touch } from './component';
import { Label, type TextProps } from './label';
import { parseMarkup } from './markup';
import { part } from './skin';
import type { Run } from './textLayout';
import { words } from './words';

/** A label whose pieces can differ in looks. A tap on a linked piece emits 'link' with the link's text. */
export class RichLabel extends Label {
  constructor() {
    super();
    this.on(TAP, (tap: Touch) => {
      const { x, y } = tap.getLocalPosition(this);
      const link = this.runAt(x, y)?.link;
      if (link !== undefined) this.emit('link', link);
    });
  }

  override get runs(): readonly Run[] {
    return super.runs;
  }
  override set runs(runs: readonly Run[]) {
    super.runs = runs;
  }

  /** Shows a text with tags. Texts that players have written need `escapeMarkup` first. */
  set markup(markup: string) {
    this.runs = parseMarkup(markup);
  }
  override set textId(id: number) {
    this.markup = words.of(id);
  }
}

export const richLabel = part<RichLabel, TextProps & { markup?: string }>(RichLabel);
