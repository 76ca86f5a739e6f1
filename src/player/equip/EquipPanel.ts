import type { Attribute } from '../../config/formats/attributes';
import { Guides } from '../../config/guides';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_EQUIP, UI_ID_LIANLU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import type { IItemDisplay } from '../../core/hooks';
import { BindUtil } from '../../core/mvc/data';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { footPrint, lacquer, paper, paperInner, prints, redDot } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { type Component, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned, View } from '../../engine/skin';
import { showSources } from '../../widgets/dialogs/GetFromPanel';
import { affords } from '../../widgets/goods/owned';
import { costCell, showCost, stepLine } from '../../widgets/heroes/growth';
import { RollingNumber } from '../../widgets/RollingNumber';
import { ShownTab } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { EquipBtnRender } from './EquipCells';
import { EquipChoosePanel } from './EquipChoosePanel';
import { EquipData, type Piece } from './EquipData';
import {
  EquipJewelAllEvent,
  EquipJewelEvent,
  EquipRefiningAllEvent,
  EquipRefiningEvent,
  EquipStarEvent,
  EquipUpEvent,
  EquipupAllEvent,
} from './EquipEvents';
import {
  ENHANCE,
  GEMS,
  type Growth,
  growthOf,
  nextSocket,
  REFINE,
  resonanceOf,
  STARS,
  starChance,
} from './EquipGrowth';
import { EquipMinPanel } from './EquipMinPanel';
import { EquipStand } from './EquipStand';

/** Height of the paper below the slots. */
const PAPER_HEIGHT = 278;
const PRICE_Y = 186;
const countAt = { x: 72, y: 18, width: 112 };

const EquipPanelSkin = skin(
  'EquipPanelSkin',
  { width: 640, touchThrough: true },
  group('scene', { top: 0, bottom: PAPER_HEIGHT + 166, width: 640 }, part(EquipStand)('stand', { centerY: 0 })),
  lacquer(
    'slots',
    { bottom: PAPER_HEIGHT + 4, height: 158 },
    each('equip', 4, (k) => part(EquipBtnRender)({ x: 8 + k * 150, y: 5 })),
  ),
  paper(
    { bottom: 0, height: PAPER_HEIGHT, left: 12, right: 12 },
    image('print', { ...footPrint, source: prints.forge, scaleX: 0.6, scaleY: 0.6 }),
    group(
      'growth',
      { x: -12, width: 640, height: PAPER_HEIGHT },
      stepLine('level', { x: 28, y: 16 }),
      paperInner({ left: 28, right: 28, y: 62, height: 108 }),
      stepLine('firstGain', { x: 28, y: 70 }),
      stepLine('secondGain', { x: 28, y: 114 }),
      group(
        'next',
        { width: 640, height: PAPER_HEIGHT },
        group('cost0', { x: 28, y: PRICE_Y }, costCell('itembg0', 'picture0', 'count0', { countAt })),
        group('cost1', { x: 214, y: PRICE_Y }, costCell('itembg1', 'picture1', 'count1', { countAt })),
        label('chance', { look: 'noteOnPaper', x: 484, y: 24, width: 128, align: 'right', fit: true }),
        button('growBtn', { x: 310, y: PRICE_Y - 12, width: 134, kind: 'second' }, redDot('growDot')),
        button('growAllBtn', { x: 452, y: PRICE_Y - 12, width: 160 }, redDot('growAllDot')),
      ),
      // “已达到最高等级”
      label('maxNote', { look: 'noteOnPaper', left: 28, right: 28, y: PRICE_Y + 20, align: 'center', textId: 1001719 }),
    ),
  ),
);

/** Top of each line, if there are two lines of gains. */
const LINE_TOPS = [70, 114];
/** Top of a line of gains that stands alone. */
const ALONE_TOP = 92;
/** Size of the text of two lines of gains, and of a single line. */
const TEXT_SIZE = 24;
const ALONE_SIZE = 30;

/** Texts of the buttons for one step and for all that can be done, by tab. */
const deeds = [
  [1001701 /* 强化 */, 1001715 /* 一键强化 */],
  [1001716 /* 精炼 */, 1001717 /* 一键精炼 */],
  [1001701 /* 强化 */, 1001715 /* 一键强化 */],
  [1001704 /* 升星 */, 1001704 /* 升星 */],
];

/** The largest scale of the stand, on the highest screens. */
const MOST_SCALE = 1.35;

/** The pieces that a hero wears. The chosen one grows in the way of the window's tab. */
export class EquipPanel extends skinned(View, EquipPanelSkin) {
  private wearer?: HeroVo;
  /** The chosen piece and its slot, from 0. */
  private piece?: Piece;
  private slot = 0;
  /** The chosen socket, from 1. */
  private socket = 1;
  private growing?: Growth;
  private values!: RollingNumber[];
  /** Names the piece and the way of growth whose values are shown. Numbers count up only while it stays the same. */
  private shown = '';

  protected override childrenCreated(): void {
    const lines = [this.firstGain, this.secondGain];
    this.values = lines.map(({ now }, k) => new RollingNumber(now, (value) => this.lineOf(k, value)));
    const equips = EquipData.instance;
    BindUtil.bindSetter(this.grown, equips, 'upChange', this);
    BindUtil.bindSetter(this.flashSlot, RoleData.instance, 'curUpTypeChange', this);
    for (let k = 0; k < 4; k++) {
      this[`equip${k}`].idx = k;
      this[`equip${k}`].on(TAP, ({ target }) => this.tapSlot(k, target as Component));
      this.stand[`socket${k}`].on(TAP, () => this.chooseSocket(k + 1));
    }
    this.stand.nameLb.on(TAP, () => {
      if (!this.piece) visit(`1,${UI_ID_LIANLU},0`);
    });
    this.stand.badge.on(TAP, this.showResonance, this);
    this.growBtn.on(TAP, this.grow, this);
    this.growAllBtn.on(TAP, this.growAll, this);
    for (const k of [0, 1] as const) this[`picture${k}`].on(TAP, () => showSources(this.growing?.costs[k]));
  }

  private get isOpen(): boolean {
    return UIManager.instance.hasModule(UI_ID_EQUIP);
  }
  private get tab(): number {
    return ShownTab.instance.curIdx;
  }
  private get cells(): EquipBtnRender[] {
    return [this.equip0, this.equip1, this.equip2, this.equip3];
  }

  /**
   * Shows the pieces of a hero. The piece that was chosen before stays chosen if the hero wears it, or else the first
   * is chosen.
   */
  showRole(hero: HeroVo | undefined, anew = false): void {
    this.wearer = hero;
    const worn = [1, 2, 3, 4].map((slot) => hero && EquipData.instance.getHeroEquip(hero.id, slot));
    this.cells.forEach((cell, k) => {
      cell.data = worn[k];
    });
    const same = anew ? -1 : worn.findIndex((piece) => piece && piece.id === this.piece?.id);
    const first = worn.findIndex(Boolean);
    this.choose(same >= 0 ? same : Math.max(first, 0));
  }

  private choose(slot: number): void {
    this.slot = slot;
    this.cells.forEach((cell, k) => {
      cell.showBg(k === slot);
    });
    this.showEquip(this.cells[slot].data);
  }

  private showEquip(piece: Piece | undefined): void {
    this.piece = piece;
    // The stand grows with the room that a high screen has.
    this.stand.scale.set(Math.min(MOST_SCALE, Math.max(1, this.scene.height / this.stand.height)));
    this.stand.pin({ centerX: 0 });
    this.stand.showEquip(piece, this.tab, this.resonance.tier, this.socket);
    this.growth.visible = !!piece;
    this.print.visible = !piece;
    if (piece) this.showGrowth(piece);
    this.setNote();
  }

  private showGrowth(piece: Piece): void {
    const growing = growthOf(piece, this.tab, this.socket);
    const { level, max, now, next, costs } = growing;
    this.growing = growing;
    const isLast = level >= max;
    this.next.visible = !isLast;
    this.maxNote.visible = isLast;
    this.level.show(`Lv.${level}`, isLast ? undefined : `Lv.${level + 1}/${max}`);
    const isAlone = now.length === 1;
    const shown = [piece.id, this.tab, this.socket].join();
    this.values.forEach((line, k) => {
      if (!now[k]) line.show(0);
      else if (shown === this.shown) line.rollTo(now[k][1]);
      else line.show(now[k][1]);
      const gain = [this.firstGain, this.secondGain][k];
      gain.showNext(next[k] && !isLast ? this.lineOf(k, next[k][1]) : undefined);
      gain.visible = !!now[k];
      gain.y = isAlone ? ALONE_TOP : LINE_TOPS[k];
      const size = isAlone ? ALONE_SIZE : TEXT_SIZE;
      gain.setLooks({ look: 'onPaper', size }, { look: 'gainOnPaper', size });
    });
    this.shown = shown;
    this.showCosts(costs);
    const isStar = this.tab === STARS;
    this.growBtn.refuses = !canGrow(piece, this.tab, this.socket);
    this.growAllBtn.refuses = isStar ? this.growBtn.refuses : !this.canAnyGrow();
    this.chance.text = isStar ? `${getLanguage(1001729 /* 成功率： */)}${starChance(piece)}%` : '';
    this.growBtn.visible = !isStar;
    [this.growBtn.text, this.growAllBtn.text] = deeds[this.tab].map((id) => getLanguage(id));
  }

  /** The text of the k-th gain, such as "攻击：+120". The second gain is a percentage. */
  private lineOf(k: number, value: number): string {
    const attribute: Attribute | undefined = this.growing?.now[k];
    if (!attribute) return '';
    const number = this.tab === ENHANCE && value > 999999 ? AutoUtil.getNumberStr(value) : value;
    return `${AttributeDefinition.instance.getName(attribute[0])}：+${number}${k ? '%' : ''}`;
  }

  private showCosts(costs: IItemDisplay[]): void {
    this.count0.width = costs.length > 1 ? countAt.width : 200;
    for (const k of [0, 1] as const) {
      this[`cost${k}`].visible = !!costs[k];
      if (costs[k]) showCost(costs[k], [this[`itembg${k}`], this[`picture${k}`], this[`count${k}`]], true);
    }
  }

  /** Whether the button that raises everything has anything to do. */
  private canAnyGrow(): boolean {
    const sockets = this.tab === GEMS ? [1, 2, 3, 4] : [this.socket];
    return this.cells.some(({ data }) => data && sockets.some((socket) => canGrow(data, this.tab, socket)));
  }

  private get resonance() {
    return resonanceOf(
      this.cells.map(({ data }) => data),
      this.tab,
    );
  }

  /** Red dots of the slots, the sockets and the buttons. */
  setNote(): void {
    const notes = EquipData.instance.canupList[this.wearer?.id ?? 0] ?? {};
    const dots = notes[(this.tab + 1) as 1 | 2 | 3 | 4] ?? [];
    this.cells.forEach((cell, k) => {
      cell.note.visible = !!dots[k];
    });
    const sockets = notes[3]?.[this.slot];
    for (let k = 0; k < 4; k++) this.stand[`jewelNote${k}`].visible = !!sockets?.[k];
    const isDue = this.tab === GEMS ? !!sockets?.[this.socket - 1] : !!dots[this.slot];
    this.growDot.visible = this.growAllDot.visible = isDue;
  }

  /** Called when a piece has grown, or when the try for a star has failed. */
  private grown(): void {
    const equips = EquipData.instance;
    const before = this.piece;
    if (!this.isOpen || !before) return;
    const piece = equips.getEquip(before.id);
    if (this.tab === GEMS) {
      flash('baoshi', this.stand[`socket${this.socket - 1}`]);
      if (piece) this.socket = nextSocket(piece, this.socket);
    } else if (!equips.bol) flash('equipup_mc1', this.stand.pic);
    equips.bol = false;
    this.showRole(this.wearer);
  }

  /** Lights up the slot where a piece was put on while the window is open. */
  private flashSlot(): void {
    const role = RoleData.instance;
    if (!this.isOpen || !role.curUpType) return;
    flash('equip_mc_ll', this.cells[role.curUpType - 1].bg);
    role.curUpType = 0;
  }

  private tapSlot(k: number, target: Component): void {
    const cell = this.cells[k];
    if (target === cell.addPic) EquipChoosePanel.instance.show(0, k + 1, this.wearer?.id);
    else this.choose(k);
  }

  private chooseSocket(socket: number): void {
    this.socket = socket;
    if (this.piece) this.showEquip(this.piece);
  }

  private showResonance(): void {
    // Stars don't resonate, though the badge also stands there as long as the hero wears nothing.
    if (this.tab === STARS) return;
    const { tier, isTop } = this.resonance;
    EquipMinPanel.instance.show(this.tab + 1, tier, isTop);
  }

  /** Raises the chosen piece by one step. */
  private grow(): void {
    if (!this.piece || !this.wearer) return;
    const [{ id }, hero] = [this.piece, this.wearer.id];
    if (this.tab === ENHANCE) ask(new EquipUpEvent({ eid: id, hid: hero, lv: 1 }));
    else if (this.tab === REFINE) ask(new EquipRefiningEvent({ eid: id, hid: hero, lv: 1 }));
    else ask(new EquipJewelEvent({ eid: id, types: this.socket, lv: 1 }));
  }

  /** Takes every step that can be paid, for all pieces of the hero. Only stars are tried one at a time. */
  private growAll(): void {
    if (this.tab === ENHANCE) tellFeatures('guideStep', Guides.equipment, 3);
    if (this.tab === REFINE) tellFeatures('guideStep', Guides.refining, 2);
    if (this.tab === GEMS) tellFeatures('guideStep', Guides.gems, 2);
    if (!this.piece || !this.wearer) return;
    const hero = this.wearer.id;
    if (this.tab === STARS) {
      ask(new EquipStarEvent({ eid: this.piece.id, hid: 0, lv: 1 }));
      return;
    }
    const events = [
      new EquipupAllEvent({ pid: hero }),
      new EquipRefiningAllEvent({ hid: hero }),
      new EquipJewelAllEvent({ hid: hero }),
    ];
    ask(events[this.tab]);
  }
}

/** Whether the piece has to wait for the player's level: enhancing goes up to twice that level. */
const waitsForPlayer = ({ level }: Growth, tab: number): boolean =>
  tab === ENHANCE && level >= 2 * RoleData.instance.level;

function canGrow(piece: Piece, tab: number, socket: number): boolean {
  const growing = growthOf(piece, tab, socket);
  return growing.level < growing.max && !waitsForPlayer(growing, tab) && growing.costs.every(affords);
}

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_EQUIP, event);

/** Plays an effect over the middle of a part. */
function flash(effect: string, part: Component): void {
  const { x, y } = part.toGlobal({ x: part.width / 2, y: part.height / 2 });
  EffectUtil.showEft(effect, x, y);
}
