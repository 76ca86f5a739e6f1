import { addAllRewards } from '../../config/formats/rewards';
import { tellFeatures } from '../../core/feature';
import type { Claims } from '../../core/hooks';
import { SocketService } from '../../core/net/SocketService';
import { PADDING, TABS } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { clock } from '../../engine/clock';
import { type Component, TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { heroesIn } from '../../player/hero/HeroVo';

const HEIGHT = 60;
/** Room between the list, the button and the edge of the paper. */
const GAP = 18;

/**
 * The button below a list that claims all its rows, while more than one waits. `bottom` is where the list's paper ends.
 */
export const claimAllButton = (bottom = TABS) =>
  button('allBtn', {
    kind: 'claim',
    centerX: 0,
    bottom: bottom + GAP,
    width: 232,
    height: HEIGHT,
    textId: 1006004 /* 一键领取 */,
    visible: false,
  });

/** How long after its last claim a tap still takes what comes up: the server may be slow, and may refuse one. */
const PATIENCE = 3000;
/** How often it looks whether the last answer is there. */
const LOOK = 100;

/** Claims a whole list with one tap: all that waits there, each once, and what comes up behind it. */
export class ClaimAll {
  /** What was claimed since the tap. */
  private asked?: Set<number | string>;
  private end = 0;
  /** What has come since then, to be shown as one. */
  private gains: string[] = [];

  constructor(
    private readonly button: Button,
    private readonly lists: Component[],
    private readonly due: () => Claims,
    private readonly bottom = TABS,
  ) {
    button.on(TAP, () => {
      this.asked = new Set();
      this.update();
    });
  }

  /** The list has changed. */
  update(): void {
    const due = this.due();
    this.button.visible = due.length > 1;
    for (const list of this.lists)
      list.pin({ bottom: this.bottom + PADDING + (this.button.visible ? HEIGHT + GAP : 0) });
    for (const [id, claim] of due) {
      if (!this.asked || this.asked.has(id)) continue;
      this.asked.add(id);
      clock.cancel(this.end);
      this.end = clock.after(PATIENCE, () => this.stop());
      claim(this.gained);
    }
    if (!due.length) this.stop();
  }

  private readonly gained = (rewards: string): void => {
    if (!this.gains.length) clock.after(LOOK, this.showGains);
    this.gains.push(rewards);
  };
  private readonly showGains = (): void => {
    if (SocketService.instance.owed !== undefined) {
      clock.after(LOOK, this.showGains);
      return;
    }
    const all = addAllRewards(this.gains.join(';'));
    this.gains = [];
    tellFeatures('showRewards', all);
    // They come in person.
    const heroes = heroesIn(all);
    if (heroes.length) tellFeatures('showHeroes', heroes);
  };

  /** The player looks at something else. */
  stop(): void {
    this.asked = undefined;
  }
}
