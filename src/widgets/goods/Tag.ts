import type { ColorSource } from 'pixi.js';
import { filling } from '../../core/ui/style';
import { image } from '../../engine/image';
import { label } from '../../engine/label';
import { part, skin, skinned, View } from '../../engine/skin';

const TagSkin = skin(
  'TagSkin',
  { width: 44, height: 24, touchEnabled: false },
  image({ source: 'kit_json.tag', left: 0, right: 0, top: 0, bottom: 0 }),
  label('word', {
    size: 16,
    ...filling(4, 1),
  }),
);

/** A short text on the upper left corner of a picture. Without a text the tag is hidden. */
export class Tag extends skinned(View, TagSkin) {
  get text(): string {
    return this.word.text;
  }
  set text(text: string | number | undefined) {
    this.word.text = text;
    this.visible = this.word.text !== '';
  }
  set color(color: ColorSource) {
    this.word.color = color;
  }
}
export const tag = part(Tag);
