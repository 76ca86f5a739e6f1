import type { Container, PointData } from 'pixi.js';
import { vi } from 'vitest';
import { seeded } from '../server/core/seeded';
import { ListRenderer } from '../src/core/ui/ListRenderer';
import { UIPanel } from '../src/core/ui/UIComponent';
import { UIPop } from '../src/core/ui/UIPop';
import { Button } from '../src/engine/button';
import { closest, TAP_FIRST, type Touch } from '../src/engine/component';
import { shownTexts } from '../src/engine/sight';
import { Stage } from '../src/engine/stage';
import { LoginScene } from '../src/login/LoginScene';
import { GoldAlertPanel } from '../src/widgets/dialogs/GoldAlertPanel';
import { Module } from '../src/widgets/Module';
import type { Game } from './game';

/** A tap, with the numbers that stood on the page at that moment. */
interface Tapped {
  at: number;
  what: string;
  numbers: number[];
  /** Whether the price gets lower with time. */
  falls: boolean;
}

const RECENT_TIME = 3000;

/** Numbers in texts. "1.2万" is 12000. */
const numbersIn = (texts: string[]): number[] =>
  [...texts.join(' ').matchAll(/(\d+(?:\.\d+)?)(万)?/g)].map(
    ([, number, many]) => Number(number) * (many ? 10_000 : 1),
  );

function look(target: Container): Tapped {
  const page = closest(target, UIPanel) ?? closest(target, UIPop) ?? closest(target, Module) ?? target;
  return {
    at: Date.now(),
    what: `${(target as Button).text ?? target.label} of ${page.constructor.name}`,
    numbers: numbersIn(shownTexts(page)),
    falls: page instanceof GoldAlertPanel,
  };
}

/**
 * Lists all gold that was spent without a price on the screen. The price has to stand on the page that was tapped, or
 * in the question after it.
 */
export function watchGold(game: Game): string[] {
  const unasked: string[] = [];
  const taps: Tapped[] = [];
  Stage.instance.on(TAP_FIRST, ({ target }: Touch) => void taps.push(look(target)));
  const gold = game.player.world.goods.get('gold')!;
  const add = gold.add.bind(gold);
  vi.spyOn(gold, 'add').mockImplementation((player, id, count) => {
    add(player, id, count);
    if (count >= 0 || player !== game.player) return;
    // Some features ask two questions, or send their request after an animation. So several earlier taps count.
    const sentAt = Date.now() - game.device.delay;
    const before = taps.filter(({ at }) => at < sentAt && at > sentAt - RECENT_TIME);
    const isNamed = ({ numbers, falls }: Tapped) =>
      numbers.some((number) => number === -count || (falls && number > -count));
    if (!before.some(isNamed)) unasked.push(`${-count} gold for ${before.map(({ what }) => what).join(', ')}`);
  });
  return unasked;
}

/** Opens windows and taps in them without looking, often twice in the same place. */
export async function squander(
  game: Game,
  ids: string[],
  { seed, steps }: { seed: number; steps: number },
): Promise<void> {
  const random = seeded(seed);
  const below = (end: number) => Math.floor(random() * end);
  const place = (): PointData | undefined => {
    const buttons = game.findAll(Button);
    const deeds = buttons.filter(({ kind }) => kind !== 'plain' && kind !== 'tab');
    const parts = random() < 0.8 ? deeds : [...buttons, ...game.findAll(ListRenderer)];
    while (parts.length) {
      const [part] = parts.splice(below(parts.length), 1);
      const at = game.placeOf(part);
      if (at) return at;
    }
    return undefined;
  };
  for (let step = 0; step < steps; step++) {
    // The player has signed out by accident.
    if (game.findAll(LoginScene).length) return;
    if (step % 12 === 0) await game.open(ids[below(ids.length)], below(6));
    const at = place();
    if (!at) continue;
    for (let taps = 1 + below(3); taps > 0; taps--) await game.tap(at);
  }
}
