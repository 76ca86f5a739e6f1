import { Functions } from '../config/functions';
import type { FunVo } from '../config/tables/FunDefinition';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { card } from '../core/ui/style';
import { button, label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';

/** A function of the game, and the tab `idx` of its window. */
export type FunPlace = FunVo & { idx: number };

const FunRenderSkin = skin(
  'FunRenderSkin',
  { width: 126, height: 176 },
  card({}),
  button(
    'btn',
    { kind: 'plain', x: 14, y: 16, width: 98, height: 98 },
    label('nameLb', { look: 'onPaper', x: -6, y: 114, width: 110, align: 'center', fit: true }),
  ),
);

/** A button that opens the window of a function. */
export class FunRender extends skinned(ListRenderer<FunPlace>, FunRenderSkin) {
  protected refresh(): void {
    const { id, idx, name } = this.data;
    this.btn.up = `tipBtn_json.fun_${id}`;
    this.btn.down = `tipBtn_json.fun_${id}s`;
    this.nameLb.text = id === Functions.shop && idx === 1 ? getLanguage(1002702 /* 行商 */) : name;
  }
}
