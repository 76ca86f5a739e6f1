import type { Feature } from '../server/core/feature';
import type { Player } from '../server/core/player';
import { seeded } from '../server/core/seeded';
import { World } from '../server/core/world';
import * as features from '../server/features';
import { GameServer } from '../server/server';
import { BareClient } from './bareClient';
import { timeAt } from './days';

const TICK_TIME = 50;

/** A game server for bare clients. The test controls its time and chance. */
export class BareServer extends GameServer {
  private now: { at: number };

  constructor(more: Feature[] = [], seed = 1, startsAt = timeAt('2030-05-01 12:00')) {
    const now = { at: startsAt };
    const log = (line: string, error: unknown) => {
      throw new Error(line, { cause: error });
    };
    super(new World({ now: () => now.at, random: seeded(seed), log }, [...Object.values(features), ...more]));
    this.now = now;
  }

  /** Lets time pass. Everything that is due happens at its time. */
  pass(ms: number): void {
    for (let left = ms; left > 0; left -= TICK_TIME) {
      this.now.at += Math.min(TICK_TIME, left);
      this.world.tick();
    }
  }

  /** Goes to a later time at once. Everything that was due until then happens now. */
  skipTo(time: number): void {
    this.now.at = time;
    this.world.tick();
  }

  signIn(openid = 'ann'): { client: BareClient; player: Player } {
    const client = new BareClient(this);
    client.signIn(openid);
    client.take();
    return { client, player: this.world.zones[0].players.get(openid)! };
  }
}
