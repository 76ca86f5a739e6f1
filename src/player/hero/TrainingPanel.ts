import type { Attribute } from '../../config/formats/attributes';
import { UI_ID_ROLE } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { MARGIN, paper, share } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { Component } from '../../engine/component';
import { bundle } from '../../engine/skin';
import { celebrateGrowth, stepLine, type ValueBox, valueBox } from '../../widgets/heroes/growth';
import { RollingNumber } from '../../widgets/RollingNumber';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import type { HeroNotes, HeroVo } from './HeroVo';

// What the four tabs of the heroes' window share.

/** Size of a tab's panel. The window places it above the tabs. */
export const PANEL = { width: 640, height: 278 };
/** The left edges of the two columns of a panel. */
export const [LEFT, RIGHT] = [0, 1].map((k) => MARGIN + share(2, k).x);

/** Boxes for the four values that most training raises, in two rows below `y`. */
export const valueBoxes = (y: number, height = 48, gap = 8) =>
  bundle(
    valueBox('atk', { x: LEFT, y, height, attribute: 'att' }),
    valueBox('def', { x: RIGHT, y, height, attribute: 'def' }),
    valueBox('sdef', { x: LEFT, y: y + height + gap, height, attribute: 'm_def' }),
    valueBox('hp', { x: RIGHT, y: y + height + gap, height, attribute: 'hp' }),
  );
/** The paper of levels and advances: the present step and the next, and the values where `valueBoxes` puts them. */
export const stepSheet = (...place: Parameters<typeof valueBoxes>) =>
  bundle(paper({ height: PANEL.height }), stepLine('step', { x: 28, y: 11 }), valueBoxes(...place));
/** The name of the box for each attribute. */
export const boxes = { att: 'atk', def: 'def', m_def: 'sdef', hp: 'hp' } as const;
type Boxes = Record<(typeof boxes)[keyof typeof boxes], ValueBox>;

/** A tab of the window of heroes: raises the hero that the window shows. */
export abstract class TrainingPanel extends UIPanel {
  protected hero?: HeroVo;
  private counters = new Map<ValueBox, RollingNumber>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.hear(BagData.instance, ['update'], () => this.hero && this.goodsChanged());
  }

  /** The panel keeps the height of its skin. */
  override onResizePanel(): void {}

  /** Shows a hero. If the hero has just been trained, a light shines and the numbers count up. */
  showRole(hero: HeroVo | undefined): void {
    if (!hero) return;
    const isSame = hero.id === this.hero?.id;
    this.hero = hero;
    this.refresh(hero, isSame);
    celebrateGrowth();
    this.noteChange();
  }

  /** Called when the player has more or less of the goods that training costs. */
  protected goodsChanged(): void {
    this.showRole(this.hero);
  }

  /** Updates the panel's red dots. */
  abstract noteChange(): void;

  protected abstract refresh(hero: HeroVo, isSame: boolean): void;

  /** Shows the present values. With `rolls`, the numbers count up to them. */
  protected showNow(values: Attribute[], rolls: boolean): void {
    for (const [box, value] of this.boxesOf(values)) {
      let counter = this.counters.get(box);
      if (!counter) {
        counter = new RollingNumber(box.now, (n) => AutoUtil.getNumberStr(n, false, false));
        this.counters.set(box, counter);
      }
      if (rolls) counter.rollTo(value);
      else counter.show(value);
      box.showNext();
    }
  }

  /** Shows the next values behind the present ones. */
  protected showNext(values: Attribute[]): void {
    for (const [box, value] of this.boxesOf(values)) box.showNext(AutoUtil.getNumberStr(value));
  }

  private boxesOf(values: Attribute[]): [ValueBox, value: number][] {
    const parts = this as unknown as Boxes;
    return values.flatMap(([key, value]) => (key in boxes ? [[parts[boxes[key as keyof typeof boxes]], value]] : []));
  }

  protected has(note: keyof HeroNotes): boolean {
    return !!this.hero && !!RoleData.instance.canupList[this.hero.id]?.[note];
  }

  protected ask(event: MvcEvent): void {
    MvcEventDispatcher.dispatch(UI_ID_ROLE, event);
  }
}

export const valuesOf = ({ atk, def, mdef, hp }: HeroVo): Attribute[] => [
  ['att', atk],
  ['def', def],
  ['m_def', mdef],
  ['hp', hp],
];

/** Shows or hides several parts at once. */
export function setVisible(visible: boolean, ...parts: Component[]): void {
  for (const part of parts) part.visible = visible;
}
