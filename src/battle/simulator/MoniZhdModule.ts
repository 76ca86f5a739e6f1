/*
 * Shows both sides of a simulated fight, lets the user arrange them, and starts the fight. The
 * line-ups live in MoniZhdData; the dialogs opened from here change them there, and a change of
 * its update2 leads back to refresh, which fills the places and sets the controls of both sides
 * anew. A drag passes through lift, move and drop, which share one Drag record. The time in
 * pressed is set at the start of a touch and lets drop and tapped tell a drag from a tap. To
 * start, both levels must be read and both armies written before simulate runs.
 */
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { UI_ID_MONIZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import {
  type Component,
  closest,
  TAP,
  TOUCH_BEGIN,
  TOUCH_END,
  TOUCH_END_OUTSIDE,
  TOUCH_MOVE,
  type Touch,
} from '../../engine/component';
import { button, group, label, textInput } from '../../engine/kit';
import { bundle, each, part, skin, skinned } from '../../engine/skin';
import type { TextInput } from '../../engine/textInput';
import { newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { Module } from '../../widgets/Module';
import { faultOfLevel } from './levels';
import { Kinds, MoniZhdData, PLACES, type Side } from './MoniZhdData';
import { MoniZhdHeroEvent } from './MoniZhdEvents';
import { MoniZhdSetPanel } from './MoniZhdSetPanel';
import { CARD, FEET, FighterPlace, MoniZhdSetRender, MoniZhdSetRender1 } from './MoniZhdSetRender';
import { MoniZhdShzPanel } from './MoniZhdShzPanel';
import { simulate } from './MoniZhdTip1';

/** Milliseconds from which a touch is a press and not a tap. */
const LEAST_PRESS = 150;
/** A dragged figure moves by this part of the finger's way. */
const DRAG_SHARE = 0.8;
const ARRIVAL_DELAY = 100;

/** Four places in the first row, three below them. */
const cardAt = (k: number) => {
  // The second row is shifted by half a column, so k = 5 gives column 1.5. Subtracting the offset
  // of CARD puts the card's corner on the grid, not the place's origin: k = 5 has x = 28 + 219 -
  // 16 = 231 and y = 72 + 144 + 52 = 268.
  const [column, isBelow] = k < 4 ? [k, 0] : [k - 3.5, 1];
  return { x: 28 + 146 * column - CARD.x, y: 72 + 144 * isBelow - CARD.y };
};
const HALF_HEIGHT = 374;

/** The level of a side, and the buttons that set it up. */
const controls = <S extends '' | '1', K extends '0' | '1'>(s: S, k: K, level: string) =>
  bundle(
    paper({ y: 0, height: HALF_HEIGHT }),
    group(
      `group${s}`,
      {},
      label(`lb${k}`, { look: 'onPaper', x: 34, y: 24, text: level }),
      textInput(`num${k}`, { x: 138, y: 16, width: 78, height: 44, maxChars: 4 }),
    ),
    button(`shzhBtn${s}`, { kind: 'second', x: 226, y: 12, width: 112, height: 56, text: '设置' }),
    button(`btn${s}`, { kind: 'second', x: 346, y: 12, width: 112, height: 56, text: '养成' }),
  );

const MoniZhdModulPanelSkin = skin(
  'MoniZhdModulPanelSkin',
  SCREEN,
  group(
    'own',
    { width: 640 },
    controls('', '0', '我方等级'),
    button('countryBtn', { kind: 'second', x: 494, y: 12, width: 112, height: 56, text: '阵营' }),
    each('pos', PLACES, (k) => part(MoniZhdSetRender)(cardAt(k))),
  ),
  group(
    'other',
    { width: 640 },
    controls('1', '1', '敌方等级'),
    each('pos0', PLACES, (k) => part(MoniZhdSetRender1)(cardAt(k))),
  ),
  label('note', { look: 'note', x: 34, bottom: 166, width: 340 }),
  button('fireBtn', { x: 400, bottom: 142, width: 212, height: 72, text: '开始战斗' }),
);

interface Drag {
  from: FighterPlace;
  /**
   * Kept from the start of the touch, so drop still moves this fighter if the place is filled anew
   * during the drag.
   */
  vo: UnitVo;
  /**
   * The finger's last position in global coordinates, not the figure's.
   */
  x: number;
  y: number;
}

/** Two sides, face to face, with all fighters and their strength. */
export class MoniZhdModulPanel extends skinned(UIPanel, MoniZhdModulPanelSkin) {
  /**
   * The player's places come first, then the other side's. refresh relies on this order to number
   * them.
   */
  private places!: FighterPlace[];
  private drag?: Drag;
  private pressed = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const simulator = MoniZhdData.instance;
    // The names are pos0, pos1 and so on for the player's side, and pos00, pos01 and so on for the
    // other.
    this.places = ['pos', 'pos0'].flatMap((name) =>
      Array.from({ length: PLACES }, (_, k) => this.partNamed(name + k) as FighterPlace),
    );
    this.note.text = getLanguage(1001203 /* 拖动英雄可以调换… */);
    this.hear(simulator, ['update2'], () => this.showChange());
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.fireBtn.on(TAP, () => this.start());
    this.btn.on(TAP, () => MoniZhdShzPanel.instance.show(1));
    this.btn1.on(TAP, () => MoniZhdShzPanel.instance.show(0));
    this.shzhBtn.on(TAP, () => this.setLevel(0));
    this.shzhBtn1.on(TAP, () => this.setLevel(1));
    // The button lies inside the place, so both kinds of tap arrive here and the target tells them
    // apart.
    for (const place of this.places) place.on(TAP, ({ target }: Touch) => this.tapped(place, target === place.btn));
    this.on(TOUCH_BEGIN, this.lift, this);
    this.on(TOUCH_MOVE, this.move, this);
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) this.on(end, this.drop, this);
  }

  override show(): void {
    super.show();
    this.refresh();
  }

  /** Taller screens have more room around both sides. */
  override onResizePanel(): void {
    super.onResizePanel();
    // A quarter of the spare height goes above the player's side and another between the sides.
    // With 80 to spare, the first side moves down by 20 and the second by 40, which leaves 40
    // below.
    const rest = this.height - Common.instance.minHeight;
    this.own.y = HEADER + 6 + rest * 0.25;
    this.other.y = this.own.y + HALF_HEIGHT + 8 + rest * 0.25;
  }

  private refresh(): void {
    const simulator = MoniZhdData.instance;
    for (const [k, place] of this.places.entries()) {
      const { type = Kinds.heroes } = simulator.infoOf(place.side);
      // Numbers start at 1 on both sides. With seven places a side, k = 9 is place 3 of the other
      // side.
      const number = (k % PLACES) + 1;
      place.fill(type, number, unitAt(number, type, place.side));
    }
    this.showSide(0, this.group, this.btn, this.shzhBtn, this.num0);
    this.showSide(1, this.group1, this.btn1, this.shzhBtn1, this.num1);
  }

  /** Groups bring their own levels, and only heroes have growth to set. */
  private showSide(side: Side, group: Component, grow: Component, set: Component, field: TextInput): void {
    const { type = Kinds.heroes, level } = MoniZhdData.instance.infoOf(side);
    // Without its group the level field is out of use, and readLevel then skips this side.
    group.visible = type === Kinds.heroes || type === Kinds.monsters;
    set.visible = type !== Kinds.groups;
    grow.visible = type === Kinds.heroes;
    field.text = String(level || 1);
  }

  /** Shows a light where a fighter has just come. */
  private showChange(): void {
    this.refresh();
    // The line-up is read when the delay is over, not when it begins, so the lights follow the
    // latest state.
    this.after(ARRIVAL_DELAY, () => {
      const { anNiuType, useHeroIds } = MoniZhdData.instance;
      for (const { side, vo, parent, x, y } of this.places) {
        if (side !== anNiuType[0] || !vo || !useHeroIds.includes(vo.heroId)) continue;
        const centre = this.toLocal({ x: x + FEET.x - 16, y: y + FEET.y - 23 }, parent!);
        EffectUtil.showEft('out', centre.x, centre.y, { parent: this, scaleY: 0.9 });
      }
      // Emptied after use, or the next change would light the same fighters again.
      useHeroIds.length = 0;
    });
  }

  private tapped(place: FighterPlace, asks: boolean): void {
    const simulator = MoniZhdData.instance;
    const info = simulator.infoOf(place.side);
    if (!asks) {
      // A longer touch was a drag that ended where it began.
      if (place.vo && clock.now - this.pressed >= LEAST_PRESS) return;
      // Must be set before the dialog is shown, because its show method reads the side and the
      // kind of fighters from here.
      simulator.anNiuType = [place.side, info];
      MoniZhdSetPanel.instance.show();
    } else if (place.vo) {
      const { heroId, level } = place.vo;
      // Fighters of a group carry their own level, others share that of their side. A group
      // fighter of level 30 is asked for with 30; a hero whose side has no level yet is asked for
      // with 1.
      const lv = (place.type1 === Kinds.groups ? level : info.level) || 1;
      const event = new MoniZhdHeroEvent({ heroId, lv, ext: info.ext, type1: place.type1 });
      MvcEventDispatcher.dispatch(UI_ID_MONIZHD, event);
    }
  }

  private lift({ target, global }: Touch): void {
    // Set even when no fighter is touched, since tapped and drop measure from it.
    this.pressed = clock.now;
    const from = closest(target, FighterPlace);
    // A running drag is kept when another finger comes down. The button is left out so that
    // pressing it cannot pull the figure away.
    if (this.drag || !from?.vo || !from.pic || target === from.btn) return;
    this.drag = { from, vo: from.vo, x: global.x, y: global.y };
    // Taken before the figure changes its parent, so that it stays where it is on the screen. As a
    // child of the panel it can leave its card.
    const { x, y } = this.toLocal({ x: 0, y: 0 }, from.pic);
    this.addChild(from.pic).position.set(x, y);
  }

  private move({ global }: Touch): void {
    const { drag } = this;
    if (!drag) return;
    // Touches are global but the figure moves in panel units. At a scale of 0.5, a finger step of
    // 10 moves it by 0.8 * 10 / 0.5 = 16.
    const scale = this.worldTransform.a;
    const { pic } = drag.from;
    pic!.x += (DRAG_SHARE * (global.x - drag.x)) / scale;
    pic!.y += (DRAG_SHARE * (global.y - drag.y)) / scale;
    // Each move adds only the step since the last one, so the start has to follow the finger.
    assign(drag, { x: global.x, y: global.y });
  }

  private drop({ global }: Touch): void {
    const { drag } = this;
    if (!drag) return;
    this.drag = undefined;
    const { from, vo } = drag;
    const to = this.places.find((place) => place.containsPoint(place.toLocal(global)));
    // Fighters change places only within their side, and 0 stands for a free target. In the other
    // cases refresh hands the figure back to its place, as fill sets its parent and position
    // again.
    if (clock.now - this.pressed >= LEAST_PRESS && to && to !== from && to.side === from.side)
      MoniZhdData.instance.changePos(vo.heroId, to.vo?.heroId ?? 0, from.idx, to.idx, from.side);
    else this.refresh();
  }

  /** Takes the level of a side from its field, if it has one. Returns false if the text is no valid level. */
  private readLevel(side: Side): boolean {
    const [group, field, name] = side === 0 ? [this.group, this.num0, '我方'] : [this.group1, this.num1, '敌方'];
    // A hidden field counts as read, or a side made of groups could never start a fight.
    if (!group.visible) return true;
    const fault = faultOfLevel(field.text);
    // On a fault the side keeps its former level.
    if (fault) ErrorCode.addCode(0, name + fault);
    else MoniZhdData.instance.infoOf(side).level = Number(field.text);
    return !fault;
  }

  private setLevel(side: Side): void {
    if (this.readLevel(side)) ErrorCode.addCode(0, side === 0 ? '我方设置成功' : '敌方设置成功');
  }

  private start(): void {
    const simulator = MoniZhdData.instance;
    // If the second level is wrong, the first has already been stored, but no army has been
    // written.
    if (!this.readLevel(0) || !this.readLevel(1)) return;
    if (!simulator.writeArmy(0)) ErrorCode.addCode(0, '我方没有上阵武将');
    else if (!simulator.writeArmy(1)) ErrorCode.addCode(0, '敌方没有上阵武将');
    else simulate();
  }
}

function unitAt(place: number, kind: number, side: Side): UnitVo | undefined {
  const [level, id] = MoniZhdData.instance.getHero(place, kind, side);
  // A place without an id is handed to fill as undefined and shown as free.
  if (!id) return undefined;
  const units = UnitDefinition.instance;
  if (kind <= Kinds.heroes) return newHero(id);
  // For single monsters the last argument is false, which Object.assign ignores, so only fighters
  // of a group get the level from getHero.
  return Object.assign(units.getMonster(id), kind === Kinds.groups && { level });
}

/** The simulator of fights, for testers. */
export class MoniZhdModule extends Module {
  override title = 'wz_json.19' /* 布阵 */;
  override PanelList = [new MoniZhdModulPanel()];
}
