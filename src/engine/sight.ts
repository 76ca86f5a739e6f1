import { type Container, type PointData, Text } from 'pixi.js';
import { Button } from './button';
import { Component, closest, TAP } from './component';
import { Label } from './label';
import { View } from './skin';
import { Stage } from './stage';

// Functions for tests and tools: what a player sees on the stage, and what a finger can reach.

/** Returns the part that a touch at a place would hit. */
type Hit = (at: PointData) => Container | null;

export function* walk(root: Container): Generator<Container> {
  yield root;
  for (const child of root.children) yield* walk(child);
}

export function isShown(object: Container): boolean {
  for (let at: Container | null = object; at; at = at.parent) {
    if (at instanceof Stage) return true;
    if (!at.visible || at.alpha === 0) return false;
  }
  return false;
}

export const shownTexts = (root: Container): string[] =>
  [...walk(root)].flatMap((each) => (each instanceof Label && each.text && isShown(each) ? [each.text] : []));

/** Least height of letters that are easy to read on a phone. */
const LEGIBLE = 16;

/** Texts that are too small to read, one line each with their height and their view. */
export function smallTexts(root: Container): string[] {
  return [...walk(root)].flatMap((each) => {
    if (!(each instanceof Text) || !each.text || !isShown(each)) return [];
    const unit = each.toGlobal({ x: 0, y: 1 }).y - each.toGlobal({ x: 0, y: 0 }).y;
    const height = Math.round(unit * each.style.fontSize * 10) / 10;
    return height < LEGIBLE ? [`${each.text} is ${height} high, in ${nameOf(each.parent!)}`] : [];
  });
}

/**
 * Labels with the same name whose texts have different sizes, because some texts were too long. One line for each name.
 */
export function unevenTexts(root: Container): string[] {
  const kinds = new Map<string, Map<number, string>>();
  for (const each of walk(root)) {
    if (!(each instanceof Label) || !each.fit || !each.label || !each.text || !isShown(each)) continue;
    const drawn = each.children.find((child) => child instanceof Text);
    const kind = nameOf(each);
    kinds.set(kind, (kinds.get(kind) ?? new Map()).set(drawn!.style.fontSize, each.text));
  }
  return [...kinds].flatMap(([kind, sizes]) =>
    sizes.size > 1 ? [`${kind} in several sizes: ${[...sizes].map((size) => size.join(' ')).join(', ')}`] : [],
  );
}

/**
 * The place where a touch reaches a part. The part is given by its name, by the text on its button, or as itself.
 * Throws an error that says what is in the way.
 */
export function findPart(wanted: string | Component, hit: Hit): PointData {
  const parts = typeof wanted === 'string' ? named(wanted) : [wanted];
  const shown = parts.filter(isShown);
  const faults: string[] = [];
  for (const part of shown) {
    const fault = obstacle(part, hit);
    if (!fault) return centreOf(part);
    faults.push(`${nameOf(part)} ${fault}`);
  }
  if (faults.length) throw new Error(faults.at(-1));
  if (parts.length) throw new Error(`${nameOf(parts.at(-1)!)} is not on the stage, or hidden`);
  throw new Error(
    `there is no '${wanted}' on the stage; a tap reaches ${choices(hit).join(', ') || 'nothing that has a name'}`,
  );
}

function named(name: string): Component[] {
  const all = [...walk(Stage.instance)] as Component[];
  const parts = all.filter(({ label }) => label === name);
  if (parts.length) return parts;
  const buttons = all.filter((each) => each instanceof Button && each.text === name);
  // On some tabs, the text is a label beside the button.
  return buttons.length
    ? buttons
    : all.flatMap((each) => (each instanceof Label && each.text === name ? [each.parent as Component] : []));
}

export const centreOf = (part: Component): PointData => part.toGlobal({ x: part.width / 2, y: part.height / 2 });
export const reaches = (part: Component, hit: Hit): boolean => !obstacle(part, hit);

function obstacle(part: Component, hit: Hit): string | undefined {
  if (part instanceof Button && !part.enabled) return 'is disabled';
  const at = centreOf(part);
  const { width, height } = Stage.instance;
  if (at.x < 0 || at.y < 0 || at.x >= width || at.y >= height) {
    return `is off the stage, at ${Math.round(at.x)}, ${Math.round(at.y)}`;
  }
  const met = hit(at);
  for (let each = met; each; each = each.parent) if (each === part) return undefined;
  return `can't be reached: a touch at ${Math.round(at.x)}, ${Math.round(at.y)} goes to ${met ? nameOf(met) : 'nothing'}`;
}

/** The name of a part and its view, such as "sureBtn of Alert". */
function nameOf(part: Container): string {
  const view = part.parent && closest(part.parent, View);
  return (part.label || part.constructor.name) + (view ? ` of ${view.constructor.name}` : '');
}

/** What a tap can name: the texts of buttons, and the names of other parts that do something when they are tapped. */
function choices(hit: Hit): string[] {
  const parts = [...walk(Stage.instance)].flatMap((part) =>
    part instanceof Component && isShown(part) && answersTaps(part) && reaches(part, hit) ? [part] : [],
  );
  const texts = parts.map((part) => (part instanceof Button ? part.text : ''));
  const names = parts.map(({ label }, k) => (texts[k] ? '' : label));
  return [...new Set([...texts, ...names])].filter(Boolean);
}

const answersTaps = (part: Component): boolean =>
  !(part instanceof Stage) && (part instanceof Button || part.listenerCount(TAP) > 0);
