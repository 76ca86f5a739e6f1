import { Connection, type Peer } from './core/connection';
import { World, type WorldOptions } from './core/world';
import * as features from './features';

/** The game server without a network: programs connect to it directly, and serve.ts puts it on a port. */
export function createServer({
  now = Date.now,
  random = Math.random,
  log = console.error,
  saveFile,
}: Partial<WorldOptions> = {}): GameServer {
  return new GameServer(new World({ now, random, log, saveFile }, Object.values(features)));
}

export class GameServer {
  constructor(readonly world: World) {}

  /** Opens a connection. The peer may get frames at once, inside `receive`. */
  connect(peer: Peer): Connection {
    return new Connection(this.world, peer);
  }

  /** A call of the login service: form text in, JSON text out. The address is the one that the caller reached. */
  http(path: string, form = '', address = 'localhost:80'): { status: number; text: string } {
    const [, host, port = '80'] = /^(.*?)(?::(\d+))?$/.exec(address) ?? [];
    const call = path.replace(/^\//, '');
    try {
      for (const { http = {} } of this.world.features) {
        for (const [start, answer] of Object.entries(http)) {
          if (!call.startsWith(start)) continue;
          const data = answer(this.world, { rest: call.slice(start.length), form: readForm(form), host, port: +port });
          return { status: 200, text: JSON.stringify(data) };
        }
      }
      return { status: 404, text: '{}' };
    } catch (error) {
      this.world.log(`call ${call.split('?')[0]}`, error);
      return { status: 500, text: '{}' };
    }
  }
}

/** Reads a form. The client doesn't encode its values: a plus is a plus, and a percent sign may stand alone. */
function readForm(text: string): Record<string, string> {
  const pairs = text.split('&').map((pair) => {
    const [name, ...value] = pair.split('=');
    return [name, decode(value.join('='))];
  });
  return Object.fromEntries(pairs);
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
