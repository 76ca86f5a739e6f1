import type { PointData } from 'pixi.js';
import { grant, held } from '../server/core/goods';
import { UI_ID_YEWAI } from '../src/core/constants';
import type { Component } from '../src/engine/component';
import { ShownTab, TabRender } from '../src/widgets/TabRender';
import type { Game } from './game';

/** Milliseconds between two taps of a player who doesn't look. */
const TAP_INTERVAL = 200;

/** A player who taps faster than the server answers. */
export class Hasty {
  constructor(
    readonly game: Game,
    private wait: number,
  ) {}

  /** Makes answers slow from now on. */
  slow(): void {
    this.game.device.delay = this.wait / 2;
    this.game.toasts();
  }

  /** Taps the place of each part, if a finger can reach it. Doesn't check what has become of the part. */
  async tap(...parts: (Component | PointData)[]): Promise<void> {
    for (const part of parts) {
      const at = 'eventMode' in part ? this.game.placeOf(part) : part;
      if (at) await this.game.tap(at);
      else await this.game.pass(TAP_INTERVAL);
    }
  }

  /** Waits until all answers have arrived and nothing moves any more. */
  async rest(ms = 1000): Promise<void> {
    await this.game.pass(3 * this.wait + ms);
  }

  /** How much gold the player spends while something runs. */
  async gold(run: () => Promise<void>): Promise<number> {
    const before = held(this.game.player, 'gold');
    await run();
    return before - held(this.game.player, 'gold');
  }

  async wilds(tab: string): Promise<void> {
    const { game } = this;
    ShownTab.instance.curIdx = 0;
    await game.open(UI_ID_YEWAI);
    await game.tap(game.findAll(TabRender).find(({ btn }) => btn.text === tab)!);
    await game.pass(500);
  }

  give(goods: string): Promise<void> {
    grant(this.game.player, goods);
    this.game.player.world.sendTold();
    return this.game.pass(200);
  }
}
