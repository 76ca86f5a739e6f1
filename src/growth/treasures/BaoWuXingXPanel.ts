import { UI_ID_BAOWU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { bandTitle, heading, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, part, skin, skinned } from '../../engine/skin';
import { tint } from '../../widgets/goods/itemCells';
import { valueBox } from '../../widgets/heroes/growth';
import { BaoWuPic } from './BaoWuCells';
import { BaoWuChoosePanel } from './BaoWuChoosePanel';
import { BaoWuOffEvent } from './BaoWuEvents';
import type { BaoWuVo } from './tables';

const HEIGHT = 520;
const VALUE_WIDTH = 260;
/** Height of a row of values, and of the line about the skill. */
const ROW = 54;
/** The popup shows the skills of treasures from this grade on. Other skills are only shown where treasures are worn. */
const LEAST_TOLD_GRADE = 5;

const BaoWuXingXPanelSkin = skin(
  'BaoWuXingXPanelSkin',
  SCREEN,
  popup(
    'group',
    { height: HEIGHT, textId: 1005108 /* 宝物详情 */, close: 'btn2' },
    image({ source: 'kit_json.rays', centerX: 0, y: 0, width: 210, height: 210, alpha: 0.6, touchEnabled: false }),
    part(BaoWuPic)('pic', { x: 243, y: 54 }),
    label('treasure', { look: 'onPaper', x: 28, y: 168, width: 330, fit: true }),
    label('zdl', { look: 'noteOnPaper', x: 366, y: 171, width: 190, align: 'right', fit: true }),
    heading({ y: 206, width: 360, textId: 1005109 /* 属性 */ }),
    each('att', 4, (k) =>
      valueBox({ x: 24 + (VALUE_WIDTH + 16) * (k % 2), y: 250 + ROW * (k >> 1), width: VALUE_WIDTH, height: 46 }),
    ),
    bandTitle('skill', { ground: 'skillGround', y: 366, left: 24, right: 24 }),
    button('takeOffBtn', { x: 36, bottom: 32, width: 240, kind: 'second', textId: 1005121 /* 卸下 */ }),
    button('changeBtn', { bottom: 32, width: 240 }),
  ),
);

/** Shows details of a treasure. If a hero wears it, players can take it off or replace it here. */
export class BaoWuXingXPanel extends skinned(Dialog, BaoWuXingXPanelSkin) {
  static get instance(): BaoWuXingXPanel {
    return single(BaoWuXingXPanel);
  }

  protected override closeParts = ['takeOffBtn', 'changeBtn'];
  private shown!: BaoWuVo;
  private isWorn = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.takeOffBtn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_BAOWU, new BaoWuOffEvent({ eid: this.shown.id })));
    this.changeBtn.on(TAP, () => {
      if (this.isWorn) BaoWuChoosePanel.instance.show(this.shown.belongPid, this.shown.position);
    });
  }

  /** `isWorn` is true if the popup was opened from the slot of the hero who wears the treasure. */
  override show(treasure: BaoWuVo, isWorn = false): void {
    super.show();
    this.shown = treasure;
    this.isWorn = isWorn;
    this.takeOffBtn.visible = isWorn;
    this.changeBtn.x = isWorn ? 308 : 172;
    this.changeBtn.textId = isWorn ? 1005111 /* 更换 */ : 1005143 /* 确定 */;
    this.pic.data = treasure;
    this.treasure.text = `${treasure.name} ${treasure.getStage()}`;
    tint(this.treasure, treasure.quality);
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(treasure.getZdl())}`;
    const gains = treasure.getAttributes().filter(([, value]) => value > 0);
    for (let k = 0; k < 4; k++) this[`att${k}`].showAttribute(gains[k] ?? []);
    const skill = treasure.quality >= LEAST_TOLD_GRADE ? treasure.getSkill() : undefined;
    this.skillGround.visible = !!skill;
    // Simple treasures have few values and no skill.
    this.group.height = skill ? HEIGHT : HEIGHT - ROW * (gains.length > 2 ? 1 : 2);
    if (skill) this.skill.text = getLanguage(1005117 /* 宝物技能：{0} */, skill);
  }
}
