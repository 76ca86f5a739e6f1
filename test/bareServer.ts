import type { Feature } from '../server/core/feature';
import type { Player } from '../server/core/player';
import { seeded } from '../server/core/seeded';
import { World } from '../server/core/world';
import * as features from '../server/features';
import { GameServer } from '../server/server';
import { BareClient } from './bareClient';
import { timeAt } from './days';

const TICK_TIME = 50;

/** A game server whose time and chance are the test's, for bare clients. */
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

  /** Time goes by, and what is due happens. */
  pass(ms: number): void {
    for (let left = ms; left > 0; left -= TICK_TIME) {
      this.now.at += Math.min(TICK_TIME, left);
      this.world.tick();
    }
  }

  /** A later time has come. What was due meanwhile happens now. */
  skipTo(time: number): void {
    this.now.at = time;
    this.world.tick();
  }

  /** A client that is signed in, and its player. */
  signIn(openid = 'ann'): { client: BareClient; player: Player } {
    const client = new BareClient(this);
    client.signIn(openid);
    client.take();
    return { client, player: this.world.zones[0].players.get(openid)! };
  }
}
