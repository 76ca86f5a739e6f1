import type { Attribute } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { UI_ID_ROLE } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { Component } from '../../engine/component';
import { Label } from '../../engine/label';
import { bundle } from '../../engine/skin';
import { celebrateGrowth, valueNext, valueNow } from '../../widgets/growth';
import { RollingNumber } from '../../widgets/RollingNumber';
import { RoleData } from '../RoleData';
import type { HeroNotes, HeroVo } from './HeroVo';

// What the four tabs of the window of heroes have in common.

/** Size of a panel; the window places it above its tabs. */
export const PANEL = { width: 640, height: 286 };

/** Where the captions of the two columns begin, and the two lines of values. */
export const LEFT = 32;
export const RIGHT = 323;
export const FIRST = 52;
export const SECOND = 84;
/** Where the step and its price begin. */
export const PRICE = 154;

/** The four values that most training raises, under the names that their panels share. */
export const valuesNow = (width: number) =>
  bundle(
    valueNow('atk', 'atk0', { x: LEFT, y: FIRST, width }),
    valueNow('def', 'def0', { x: RIGHT, y: FIRST, width }),
    valueNow('hp', 'hp0', { x: LEFT, y: SECOND, width }),
    valueNow('sdef', 'sdef0', { x: RIGHT, y: SECOND, width }),
  );
export const valuesNext = bundle(
  valueNext('atk1', { x: LEFT, y: FIRST }),
  valueNext('def1', { x: RIGHT, y: FIRST }),
  valueNext('hp1', { x: LEFT, y: SECOND }),
  valueNext('sdef1', { x: RIGHT, y: SECOND }),
);

/** Labels of the values, by attribute. */
const labels: Record<string, string> = { att: 'atk', def: 'def', m_def: 'sdef', hp: 'hp' };

/** A tab of the window of heroes: raises the hero that the window shows. */
export abstract class TrainingPanel extends UIPanel {
  protected vo?: HeroVo;
  private counters = new Map<string, RollingNumber>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [key, name] of Object.entries(labels)) {
      const caption = this.partNamed(name);
      if (caption instanceof Label) caption.text = `${AttributeDefinition.instance.getName(key)}:`;
    }
  }

  /** It is as high as its skin says. */
  override onResizePanel(): void {}

  /** Shows a hero; one who has just been trained with a light and numbers that count up. */
  showRole(hero: HeroVo | undefined): void {
    if (!hero) return;
    const isSame = hero.id === this.vo?.id;
    this.vo = hero;
    this.refresh(hero, isSame);
    celebrateGrowth();
    this.noteChange();
  }

  /** Shows its red dots anew. */
  abstract noteChange(): void;

  protected abstract refresh(hero: HeroVo, isSame: boolean): void;

  /** Shows the present values. Those of the same hero count up to them. */
  protected showNow(values: Attribute[], rolls: boolean): void {
    for (const [key, value] of values) {
      const name = `${labels[key]}0`;
      let counter = this.counters.get(name);
      if (!counter) {
        counter = new RollingNumber(this.partNamed(name) as Label, (n) => AutoUtil.getNumberStr(n, false, false));
        this.counters.set(name, counter);
      }
      if (rolls) counter.rollTo(value);
      else counter.show(value);
    }
  }

  protected showNext(values: Attribute[]): void {
    for (const [key, value] of values) {
      (this.partNamed(`${labels[key]}1`) as Label).text = AutoUtil.getNumberStr(value);
    }
  }

  protected has(note: keyof HeroNotes): boolean {
    return !!this.vo && !!RoleData.instance.canupList[this.vo.id]?.[note];
  }

  protected ask(event: MvcEvent): void {
    MvcEventDispatcher.dispatch(UI_ID_ROLE, event);
  }
}

/** The present values of a hero, by attribute. */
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
