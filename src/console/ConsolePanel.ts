/*
 * Lets a tester search the item table in a dialog and grant what is tapped. Opening it resets the
 * search, and typing then narrows the list by number or name. A tap on a cell leads to a question,
 * and either of its answers sends one line to the server.
 */
import { ItemDefinition, type ItemVo } from '../config/tables/ItemDefinition';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { paperInner, SCREEN, scrollList } from '../core/ui/style';
import { closest, TAP, type Touch } from '../engine/component';
import { button, textInput, tile } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { Alert } from '../widgets/dialogs/Alert';
import { ItemRender } from '../widgets/goods/itemCells';
import { sendLine } from './ConsoleEvents';

const MANY = 99999;

const ConsolePanelSkin = skin(
  'ConsolePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 900, text: '道具', close: 'btn0' },
    textInput('txtInput', { x: 32, y: 54, width: 552, height: 56, prompt: '编号或名称' }),
    paperInner(
      { y: 122, height: 684 },
      scrollList('bar', 'list', {
        x: 29,
        y: 12,
        width: 526,
        height: 660,
        itemRenderer: () => ItemRender,
        layout: tile({ cnum: 5, hgap: 1, vgap: 1 }),
      }),
    ),
    button('btn', { y: 818, centerX: 0, width: 150, text: '关闭' }),
  ),
);

/** Lists all items. The tester can take any number of each. */
export class ConsolePanel extends skinned(Dialog, ConsolePanelSkin) {
  static get instance(): ConsolePanel {
    return single(ConsolePanel);
  }

  protected override closeParts = ['btn'];
  private items: ItemVo[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.items = ItemDefinition.instance.rows;
    this.txtInput.on('change', this.filter, this);
    this.list.on(TAP, ({ target }: Touch) => {
      // The touch may hit a part inside a cell, so the cell is looked up from there. A touch that
      // belongs to no cell does nothing.
      const item = closest(target, ItemRender)?.data as ItemVo | undefined;
      if (item) ask(item.itemId);
    });
  }

  override show(): void {
    super.show();
    this.txtInput.text = '';
    this.filter('');
  }

  private filter(wanted: string): void {
    this.list.dataProvider = this.items.filter(
      ({ itemId, name }) => String(itemId).includes(wanted) || name.includes(wanted),
    );
    // A position from a longer list could lie beyond the end of the shorter one.
    this.bar.scrollV = 0;
  }
}

function ask(itemId: number): void {
  const take = (count: number) => sendLine(`addItem|[item:${itemId}:${count}]`);
  // Cancelling is no way out here, as it still grants one piece.
  Alert.instance.show(`是否加${MANY}个,取消加1个`, () => take(MANY), { cancel: () => take(1) });
}
