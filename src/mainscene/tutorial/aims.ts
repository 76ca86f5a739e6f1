import { type Container, EventBoundary, type PointData, Rectangle } from 'pixi.js';
import { Common } from '../../core/Common';
import { SceneManager } from '../../core/ui/SceneManager';
import { type Guided, UIComponent } from '../../core/ui/UIComponent';
import { Button } from '../../engine/button';
import { Component, closest } from '../../engine/component';
import { List } from '../../engine/list';
import { View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { Module } from '../../widgets/Module';
import { GuideData } from './GuideData';
import type { GuideVo } from './tables';

// The targets of lessons.

/** The part of a screen's extra height by which a target moves down, for each value of `screen`. */
const shares = [0, 1, 0.5];

/** Steps that point at buttons of the main screen. `GuideData` knows where these are. */
const buttons: Record<string, ((guide: GuideData) => [x: number, y: number] | undefined) | undefined> = {
  '124_1': ({ btnPos }) => btnPos[0],
  '125_1': ({ btnPos }) => btnPos[1],
  '131_1': ({ btnPos }) => btnPos[2],
  '133_1': ({ btnPos }) => btnPos[3],
  '134_2': ({ btnPos1 }) => btnPos1[0],
  '135_2': ({ btnPos1 }) => btnPos1[1],
  '137_2': ({ btnPos1 }) => btnPos1[2],
};

/** The usual place of a step's target. */
export function targetOf({ group, step, xy, screen }: GuideVo): PointData {
  const button = buttons[`${group}_${step}`]?.(GuideData.instance);
  const [x, y] = button ?? xy.split(';').map(Number);
  return { x, y: y + Common.instance.panelNum * shares[button ? 1 : screen] };
}

export const partAt = ({ x, y }: PointData) => new EventBoundary(Stage.instance).hitTest(x, y) as Container | null;

/**
 * The part that a step asks to tap. Undefined if it isn't there or takes no taps: the player may have done the step in
 * another way, and another part may be in its place.
 */
export function meantBy(step: GuideVo): Component | undefined {
  const under = partAt(targetOf(step));
  let part: Container | null = under;
  while (part && !isNamed(part, step.part)) part = part.parent;
  const meant = part instanceof List ? part.cellAt(under) : part;
  return meant instanceof Component && !isOff(meant) ? meant : undefined;
}
/** Some parts have the name of what they show as their label. */
const isNamed = (part: Container, name: string): boolean =>
  part.label === name || closest(part.parent, View)?.partNamed(name) === part;
export const isOff = (part: Component): boolean => part instanceof Button && !part.enabled;

export const openWindow = (): Module | undefined =>
  Common.instance.uiLayer.children.findLast((window) => window instanceof Module);

/** The popup, window or scene on top. Parts that let taps through don't count, such as the card of a victory. */
export function placeNow(): unknown {
  const popups = [...Common.instance.popLayer.children, ...Stage.instance.children.filter(isPopup)];
  const top = popups.findLast((popup) => popup instanceof UIComponent && !popup.touchThrough);
  return top ?? openWindow() ?? SceneManager.instance.nowSceneId;
}
const isPopup = (part: unknown): boolean => part instanceof UIComponent && part.isPopup;

/**
 * The function with which the popup on top, or the open window's tab, says what the tutorial should point at. Undefined
 * if it has none.
 */
export function meaning(): Guided['means'] {
  const popups = [Common.instance.popLayer, Stage.instance].flatMap(({ children }) =>
    children.filter((part) => part instanceof UIComponent),
  );
  return (popups.findLast(({ guided }) => guided.means) ?? openWindow()?.curPanel)?.guided.means;
}

/** The frame of a part, once players can see it. */
export const visibleFrame = (part: Component | undefined): Rectangle | undefined =>
  part && !isPale(part) ? areaOf(part) : undefined;
export function areaOf(part: Component): Rectangle {
  const [from, to] = [part.toGlobal({ x: 0, y: 0 }), part.toGlobal({ x: part.width, y: part.height })];
  return new Rectangle(from.x, from.y, to.x - from.x, to.y - from.y);
}

/** Whether the part is still fading in. */
function isPale(part: Container): boolean {
  let at: Container | null = part;
  while (at && at.alpha > 0.5) at = at.parent;
  return !!at;
}
export const isFaint = (at: PointData): boolean => {
  const part = partAt(at);
  return !!part && isPale(part);
};
