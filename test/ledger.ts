import { grant } from '../server/core/goods';
import type { Player } from '../server/core/player';
import { Refusal } from '../server/core/refusal';
import { World } from '../server/core/world';
import * as features from '../server/features';
import { caughtBy } from '../server/growth/pets';
import { bag } from '../server/player/bag';
import { heroes } from '../server/player/heroes';
import { equipment } from '../server/player/pieces';
import { GameServer } from '../server/server';
import type { RequestName } from '../src/core/net/RmList';
import { BareClient } from './bareClient';
import { timeAt } from './days';
import { nameOf } from './goods';

/** How much a player has of everything: "starStone", "gold" and so on. "hero" and "equip" are how many there are. */
export function holdings(player: Player): Record<string, number> {
  const { item, chip } = bag(player);
  return {
    ...player.resources,
    ...Object.fromEntries([...item].map(([id, { num }]) => [nameOf(id), num])),
    ...Object.fromEntries([...chip].map(([id, { num }]) => [`chip:${id}`, num])),
    ...Object.fromEntries([...caughtBy(player)].map(([id, { num }]) => [`pet:${id}`, num])),
    hero: heroes(player).size,
    equip: equipment(player).size,
  };
}

/**
 * Tokens for the wishing tree. While it is on, the first deeds of a day bring some, whatever they are. So they are left
 * out.
 */
const BESIDE = 'hd_xuyuan';

/** A player on a server of their own. It measures what each request costs and brings. */
export class Ledger {
  now = timeAt('2030-05-01 12:00');
  /** The next random numbers. The last one is repeated for ever. */
  luck = [0.5];
  readonly client: BareClient;

  constructor() {
    const random = () => (this.luck.length > 1 ? this.luck.shift()! : this.luck[0]);
    const log = (line: string, error?: unknown) => console.error(line, error);
    this.client = new BareClient(
      new GameServer(new World({ now: () => this.now, random, log }, Object.values(features))),
    );
    this.client.signIn('ann');
  }

  get player() {
    return this.client.server.world.zones[0].players.get('ann')!;
  }

  give(goods: string): void {
    grant(this.player, goods);
    this.player.world.sendTold();
  }

  /**
   * Sends a request and returns everything that it changes, such as "starStone": -5. `answer` is its answer, `refused`
   * the code of its refusal.
   */
  ask(name: RequestName, body: object): { answer?: any; refused?: number } & Record<string, any> {
    const before = holdings(this.player);
    let outcome: { answer?: unknown; refused?: number };
    try {
      outcome = { answer: this.client.request(name, body) };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      outcome = { refused: error.code };
    }
    const after = holdings(this.player);
    const changes = [...new Set([...Object.keys(before), ...Object.keys(after)])]
      .map((name) => [name, (after[name] ?? 0) - (before[name] ?? 0)] as const)
      .filter(([name, change]) => change !== 0 && name !== BESIDE);
    return { ...outcome, ...Object.fromEntries(changes) };
  }
}
