/*
 * Checks when a link laid ahead serves the next socket, by counting the links that a fake
 * `WebSocket` records. A reused link leaves the count as it was, and a new one raises it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { forgetSingles } from './single';
import { layLink, PageSocket } from './socket';
import { MINUTE } from './units';

/** A stand-in for the browser's `WebSocket`. */
class Link {
  /**
   * The socket code compares `readyState` with `WebSocket.OPEN`, which is this field while the
   * stub is in place.
   */
  static OPEN = 1;
  static all: Link[] = [];
  readyState = 0;
  onopen?: () => void;
  constructor(readonly url: string) {
    Link.all.push(this);
  }
  close(): void {
    this.readyState = 3;
  }
  open(): void {
    this.readyState = 1;
    this.onopen?.();
  }
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  // Drops the object that holds the early link, which would otherwise last into the next test.
  forgetSingles();
  Link.all = [];
  vi.stubGlobal('WebSocket', Link);
});
afterEach(() => void vi.unstubAllGlobals());

/** Opens a socket to "here". Returns how many links exist then, and whether the socket has emitted 'open'. */
async function linksAfterOpening(): Promise<[links: number, isOpen: boolean]> {
  const socket = new PageSocket();
  const opened = vi.fn();
  socket.on('open', opened);
  socket.open('here');
  Link.all.at(-1)!.open();
  // For a link that was already open, the socket emits 'open' in a microtask. That was queued
  // before this await, so it has run when the calls are counted.
  await Promise.resolve();
  return [Link.all.length, opened.mock.calls.length === 1];
}

test.each<[string, () => void, links: number]>([
  ['still on its way', () => {}, 1],
  ['open', () => Link.all[0].open(), 1],
  ['broken', () => Link.all[0].close(), 2],
  ['too old', () => vi.setSystemTime(Date.now() + MINUTE), 2],
])('a connection that was opened early and is %s serves at most one socket', async (_, happens, links) => {
  layLink('here');
  happens();
  expect(await linksAfterOpening()).toEqual([links, true]);
  // An early link serves only one socket.
  expect(await linksAfterOpening()).toEqual([links + 1, true]);
});

test('an early connection to another address is not used', async () => {
  layLink('there');
  expect(await linksAfterOpening()).toEqual([2, true]);
});
