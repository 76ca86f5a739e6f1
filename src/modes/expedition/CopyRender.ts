/*
 * Draws the row of one daily dungeon from its Dungeon record, the attempts in CopyData and the
 * tables. CopyPanel handles the taps and recognises the buttons by identity, so the part names
 * here are also used there. The row keeps no state of its own: refresh works everything out anew
 * from the current data.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, plusButton, redDot } from '../../core/ui/style';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { rewardCell } from '../../widgets/goods/itemCells';
import { CopyData, type Dungeon } from './CopyData';
import { CopyDefinition } from './tables';

const CopyRenderSkin = skin(
  'CopyRenderSkin',
  { width: 584, height: 182 },
  card({}),
  image('bg', { x: 12, y: 12, touchEnabled: false }),
  label('nameLb', { look: 'onPaper', x: 188, y: 14, width: 150, fit: true }),
  label('count', { look: 'noteOnPaper', x: 188, y: 50, width: 150, fit: true }),
  plusButton('addBtn', { x: 342, y: 36, width: 50, height: 50 }),
  rewardCell('item', { x: 188, y: 84, scaleX: 0.62, scaleY: 0.62 }),
  label('note', { look: 'noteOnPaper', x: 188, y: 148, width: 204, fit: true }),
  button('fightBtn', { x: 404, y: 20, width: 166, textId: 1002005 /* 挑战 */ }, redDot('dot')),
  button('sweepBtn', { x: 404, y: 96, width: 166, kind: 'second', textId: 1002006 /* 扫荡 */ }),
);

/** A daily dungeon with the player's stage. */
export class CopyRender extends skinned(ListRenderer<Dungeon>, CopyRenderSkin) {
  protected refresh(): void {
    const copies = CopyData.instance;
    const { type, stage, reward } = this.data;
    // The attempts table is looked up by the dungeon's type, as both use the same numbers.
    const { base_num } = VipPowerDefinition.instance.getVo(type);
    this.bg.source = `222_json.dungeon${type}`;
    this.nameLb.text = getLanguage(1002001 /* 第{0}层 */, stage);
    // The first number can be larger than the second, since extra attempts count too: 2 left with
    // a base of 1 reads 2/1. Below zero it is shown as 0.
    this.count.text = getLanguage(1002004 /* 今日剩余：{0}… */, Math.max(0, copies.triesOf(this.data)), base_num);
    // Only the first reward fits in the row. The others in the string aren't shown.
    [this.item.data] = getRewards(reward);
    this.note.text = this.wayOn();
    this.dot.visible = copies.noteOf(this.data);
  }

  /** A text that names the stage of the campaign that opens the dungeon's next stage. */
  private wayOn(): string {
    const { type, stage } = this.data;
    const next = CopyDefinition.instance.getNextVo(type, stage);
    if (!next) return getLanguage(1002013 /* 这里已经走到最深… */);
    const { open_level: at } = next;
    // If the campaign table has no row for this stage, the text falls back to its bare number.
    const { name, subtitle } = BattleDefinition.instance.getVo(at) ?? {};
    // “{0}已过，打赢就去下一层” “打到{0}开放下一层”
    return getLanguage(at < RoleData.instance.dungeonId ? 1002003 : 1002002, name ? `${name}${subtitle}` : at);
  }
}
