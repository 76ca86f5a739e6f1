import type { Attribute } from '../../config/formats/attributes';
import type { IItemDisplay } from '../../config/formats/display';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_EQUIP, UI_ID_LIANLU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { divider, lacquer, paper, redDot } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { type Component, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { bundle, each, part, skin, skinned, View } from '../../engine/skin';
import { LianLuData } from '../../growth/forge/LianLuData';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { costCell, type Places, placeValues, showCost } from '../../widgets/growth';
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

const quiet = { touchEnabled: false };

const VALUES = { below: 262, level: 18, first: 52, second: 84, price: 152 };
/** Where the values begin; they end at the arrow, or stand in the middle when nothing comes next. */
const places: Places = { lv0: [36, 188], now0: [36, 188], now1: [36, 188] };
const ALL = { width: 616, align: 'center' } as const;
const countAt = { x: 80, y: 23, width: 104 };
const column = { width: 264, align: 'right', fit: true } as const;
const arrow = <N extends string>(name: N, y: number) =>
  image(name, { source: 'kit_json.raise', x: 330, y, width: 18, height: 20, angle: 90, ...quiet });

export const EquipPanelSkin = skin(
  'EquipPanelSkin',
  { width: 640, touchThrough: true },
  group('scene', { top: 0, bottom: 428, width: 640 }, part(EquipStand)('stand', { centerY: 0 })),
  lacquer(
    'slots',
    { bottom: 270, height: 158 },
    each('equip', 4, (k) => part(EquipBtnRender)({ x: 8 + k * 150, y: 5 })),
  ),
  paper(
    { bottom: 0, height: VALUES.below, left: 12, right: 12 },
    label('hint', { look: 'noteOnPaper', ...ALL, y: 116, text: '点击上方的空位，为英雄选择装备' }),
    group(
      'growth',
      { x: -12, width: 640, height: VALUES.below },
      label('lv0', { look: 'headingOnPaper', size: 24, y: VALUES.level, ...column }),
      label('now0', { look: 'onPaper', y: VALUES.first, ...column }),
      label('now1', { look: 'onPaper', y: VALUES.second, ...column }),
      group(
        'next',
        { width: 640, height: VALUES.below },
        bundle(arrow('arrow', VALUES.level + 6), arrow('arrow0', VALUES.first + 5), arrow('arrow1', VALUES.second + 5)),
        label('lv1', { look: 'headingOnPaper', size: 24, color: '#2f7d1d', x: 346, y: VALUES.level, width: 264 }),
        label('next0', { look: 'gainOnPaper', x: 346, y: VALUES.first, width: 264, fit: true }),
        label('next1', { look: 'gainOnPaper', x: 346, y: VALUES.second, width: 264, fit: true }),
        divider({ y: 124 }),
        group('cost0', { x: 32, y: VALUES.price }, costCell('itembg0', 'picture0', 'count0', { countAt })),
        group('cost1', { x: 220, y: VALUES.price }, costCell('itembg1', 'picture1', 'count1', { countAt })),
        label('chance', {
          look: 'noteOnPaper',
          size: 18,
          x: 458,
          y: VALUES.price + 66,
          width: 164,
          align: 'center',
          fit: true,
        }),
        button('btn0', { x: 322, y: VALUES.price + 4, width: 140, kind: 'second' }, redDot('btnNote0')),
        button('btn1', { x: 470, y: VALUES.price + 4, width: 140 }, redDot('btnNote1')),
      ),
      label('maxNote', { look: 'noteOnPaper', size: 24, x: 12, ...ALL, y: VALUES.price }),
    ),
  ),
);

/** Texts of the buttons for one step and for all that can be done, by tab. */
const deeds = [
  [1001701, 1001715],
  [1001716, 1001717],
  [1001701, 1001715],
  [1001704, 1001704],
];

/** What a hero wears, and how the chosen piece grows in the way of the window's tab. */
export class EquipPanel extends skinned(View, EquipPanelSkin) {
  private curRole?: HeroVo;
  /** The chosen piece and its slot, from 0. */
  private curEquipVo?: Piece;
  private slot = 0;
  /** The chosen socket, from 1. */
  private socket = 1;
  private growing?: Growth;
  private values!: RollingNumber[];
  /** What the values on show belong to: those of something else don't count up. */
  private shown = '';

  protected override childrenCreated(): void {
    this.maxNote.text = getLanguage(1001719);
    this.values = [this.now0, this.now1].map((line, k) => new RollingNumber(line, (value) => this.lineOf(k, value)));
    const equips = EquipData.instance;
    BindUtil.bindSetter(this.grown, equips, 'upChange', this);
    BindUtil.bindSetter(this.flashSlot, RoleData.instance, 'curUpTypeChange', this);
    for (let k = 0; k < 4; k++) {
      this[`equip${k}`].idx = k;
      this[`equip${k}`].on(TAP, ({ target }) => this.tapSlot(k, target as Component));
      this.stand[`socket${k}`].on(TAP, () => this.chooseSocket(k + 1));
    }
    this.stand.nameLb.on(TAP, this.toForge, this);
    this.stand.badge.on(TAP, this.showResonance, this);
    this.btn0.on(TAP, this.grow, this);
    this.btn1.on(TAP, this.growAll, this);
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

  /** Shows what a hero wears, and of that the piece chosen before, or the first. */
  showRole(hero: HeroVo | undefined, anew = false): void {
    this.curRole = hero;
    const worn = [1, 2, 3, 4].map((slot) => hero && EquipData.instance.getHeroEquip(hero.id, slot));
    this.cells.forEach((cell, k) => {
      cell.data = worn[k];
    });
    const same = anew ? -1 : worn.findIndex((piece) => piece && piece.id === this.curEquipVo?.id);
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
    this.curEquipVo = piece;
    this.stand.showEquip(piece, this.tab, this.resonance.tier, this.socket);
    this.growth.visible = !!piece;
    this.hint.visible = !piece;
    if (piece) this.showGrowth(piece);
    this.setNote();
  }

  private showGrowth(piece: Piece): void {
    const growing = growthOf(piece, this.tab, this.socket);
    const { level, max, now, next, costs } = growing;
    this.growing = growing;
    const isLast = level >= max;
    placeValues(this, places, isLast);
    this.next.visible = !isLast;
    this.maxNote.visible = isLast;
    this.lv0.text = `Lv.${level}`;
    this.lv1.text = `Lv.${level + 1}/${max}`;
    this.arrow1.visible = now.length > 1;
    const shown = [piece.id, this.tab, this.socket].join();
    this.values.forEach((line, k) => {
      if (!now[k]) line.show(0);
      else if (shown === this.shown) line.rollTo(now[k][1]);
      else line.show(now[k][1]);
      const following: Label = this[`next${k as 0 | 1}`];
      following.text = next[k] && this.lineOf(k, next[k][1]);
    });
    this.shown = shown;
    this.showCosts(costs);
    const isStar = this.tab === STARS;
    this.chance.text = isStar ? `${getLanguage(1001729)}${starChance(piece)}%` : '';
    this.btn0.visible = !isStar;
    [this.btn0.text, this.btn1.text] = deeds[this.tab].map((id) => getLanguage(id));
  }

  /** "攻击：+120"; the second line is a percentage. */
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
      if (costs[k]) showCost(costs[k], [this[`itembg${k}`], this[`picture${k}`], this[`count${k}`]]);
    }
  }

  private get resonance() {
    return resonanceOf(
      this.cells.map(({ data }) => data),
      this.tab,
    );
  }

  /** Red dots of the slots, the sockets and the buttons. */
  setNote(): void {
    const notes = EquipData.instance.canupList[this.curRole?.id ?? 0];
    const way = notes?.[(this.tab + 1) as 1 | 2 | 3 | 4] ?? [];
    this.cells.forEach((cell, k) => {
      cell.note.visible = !!way[k];
    });
    const sockets = notes?.[3]?.[this.slot];
    for (let k = 0; k < 4; k++) this.stand[`jewelNote${k}`].visible = !!sockets?.[k];
    const isDue = this.tab === GEMS ? !!sockets?.[this.socket - 1] : !!way[this.slot];
    this.btnNote0.visible = this.btnNote1.visible = isDue;
  }

  /** Something has grown, or the try for a star was in vain. */
  private grown(): void {
    const equips = EquipData.instance;
    const before = this.curEquipVo;
    if (!this.isOpen || !before) return;
    const piece = equips.getEquip(before.id);
    if (this.tab === GEMS) {
      flash('baoshi', this.stand[`socket${this.socket - 1}`]);
      if (piece) this.socket = nextSocket(piece, this.socket);
    } else if (!equips.bol) flash('equipup_mc1', this.stand.pic);
    equips.bol = false;
    this.showRole(this.curRole);
  }

  /** A piece was put on while the window is open. */
  private flashSlot(): void {
    const role = RoleData.instance;
    if (!this.isOpen || !role.curUpType) return;
    flash('equip_mc_ll', this.cells[role.curUpType - 1].bg);
    role.curUpType = 0;
  }

  private tapSlot(k: number, target: Component): void {
    const cell = this.cells[k];
    if (target === cell.addPic) EquipChoosePanel.instance.show(0, k + 1, this.curRole?.id);
    else this.choose(k);
  }

  private chooseSocket(socket: number): void {
    this.socket = socket;
    if (this.curEquipVo) this.showEquip(this.curEquipVo);
  }

  private toForge(): void {
    if (this.curEquipVo) return;
    LianLuData.instance.anNiu = 1;
    visit(`1,${UI_ID_LIANLU},0`);
  }

  private showResonance(): void {
    const { tier, isTop } = this.resonance;
    EquipMinPanel.instance.show(this.tab + 1, tier, isTop);
  }

  /** One step of the chosen piece. After the last there is no button. */
  private grow(): void {
    if (!this.curEquipVo || !this.curRole) return;
    const [{ id }, hero] = [this.curEquipVo, this.curRole.id];
    if (this.tab === ENHANCE) ask(new EquipUpEvent(id, hero, 1));
    else if (this.tab === REFINE) ask(new EquipRefiningEvent(id, hero, 1));
    else ask(new EquipJewelEvent(id, this.socket, 1));
  }

  /** Takes every step that can be paid, on all that the hero wears. Stars are tried for one by one. */
  private growAll(): void {
    if (!this.curEquipVo || !this.curRole) return;
    const hero = this.curRole.id;
    if (this.tab === STARS) {
      ask(new EquipStarEvent(this.curEquipVo.id, 0, 1));
      return;
    }
    ask(new [EquipupAllEvent, EquipRefiningAllEvent, EquipJewelAllEvent][this.tab](hero));
    const [steps, step] = [[107, 3] as const, [112, 2] as const, [115, 2] as const][this.tab];
    tellFeatures('guideStep', steps, step);
  }
}

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_EQUIP, event);

/** Plays an effect over the middle of a part. */
function flash(effect: string, part: Component): void {
  const { x, y } = part.toGlobal({ x: part.width / 2, y: part.height / 2 });
  EffectUtil.showEft(effect, x, y);
}

/** Tells where more of a price can be had. */
function showSources(item: (IItemDisplay & { guide?: string }) | undefined): void {
  if (item) GetFromPanel.instance.show(item.guide ?? '', item.name);
}
