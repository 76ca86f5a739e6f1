import type { FunVo } from '../config/tables/FunDefinition';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { button, label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';

/** A function of the game as a place to go to; `idx` is the tab there. */
export type FunPlace = FunVo & { idx: number };

export const FunRenderSkin = skin(
  'FunRenderSkin',
  { width: 81, height: 112 },
  button(
    'btn',
    { kind: 'plain', x: 2, width: 77, height: 77 },
    label('nameLb', { look: 'onPaper', size: 20, x: -12, y: 82, width: 101, align: 'center', fit: true }),
  ),
);

const SHOP = 19;

/** Leads to a function of the game. */
export class FunRender extends skinned(ListRenderer<FunPlace>, FunRenderSkin) {
  protected refresh(): void {
    const { id, idx, name } = this.data;
    this.btn.up = `tipBtn_json.fun_${id}`;
    this.btn.down = `tipBtn_json.fun_${id}s`;
    this.nameLb.text = id === SHOP && idx === 1 ? getLanguage(1002702) : name;
  }
}
