/*
 * Shows a grid of emojis and reports the number of the one that is tapped. The list holds plain
 * numbers, which the cells turn into pictures, and a single listener on the list serves all cells.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, paper } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { indices } from '../../engine/count';
import { image, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { part, skin, skinned, View } from '../../engine/skin';
import { EMOJI_COUNT } from './rules';
import { emojiOf } from './Speech';

const EmojiSkin = skin(
  'EmojiSkin',
  { width: 112, height: 94, touchChildren: false },
  card({}),
  image('pic', { x: 4, y: 2, width: 104, height: 88 }),
);
class Emoji extends skinned(ListRenderer<number>, EmojiSkin) {
  protected refresh(): void {
    this.pic.source = emojiOf(this.data);
  }
}

/**
 * Five columns take 5 × 112 + 4 × 4 = 576 and three rows 3 × 94 + 2 × 4 = 290, so with margins of
 * 20 the panel holds 15 emojis.
 */
const EmojiPickerSkin = skin(
  'EmojiPickerSkin',
  { width: 616, height: 330 },
  paper({ left: 0, right: 0, top: 0, bottom: 0 }),
  list('list', { x: 20, y: 20, itemRenderer: () => Emoji, layout: tile({ cnum: 5, hgap: 4, vgap: 4 }) }),
);

/** Emojis to choose from. Emits 'choose' with the number of the tapped one. */
class EmojiPicker extends skinned(View, EmojiPickerSkin) {
  protected override childrenCreated(): void {
    this.list.dataProvider = indices(EMOJI_COUNT);
    this.list.on(TAP, ({ target }: Touch) => {
      const emoji = closest(target, Emoji);
      // Tests the cell and not its number, so emoji 0 counts, too.
      if (emoji) this.emit('choose', emoji.data);
    });
  }
}
export const emojiPicker = part(EmojiPicker);
