import type { Claims } from '../../core/hooks';
import { PADDING, TABS } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { clock } from '../../engine/clock';
import { type Component, TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { ShownTab } from '../TabRender';
import { Gains } from './Gains';

const BUTTON_HEIGHT = 60;
/** Pixels between the list, the button and the edge of the paper. */
const GAP = 18;

/** The button below a list that claims all rewards. It appears if more than one reward waits. */
export const claimAllButton = () =>
  button('allBtn', {
    kind: 'claim',
    centerX: 0,
    width: 232,
    height: BUTTON_HEIGHT,
    textId: 1006004 /* 一键领取 */,
    visible: false,
  });

/**
 * For so many milliseconds after the last claim, the tap also claims rewards that appear later. The server may be slow,
 * or refuse one.
 */
const LISTENING_TIME = 3000;

/**
 * Whether a reward lies on another tab. Its id then names the tab: "3.17". A single reward on this tab has a button of
 * its own, so it doesn't need this one.
 */
const isElsewhere = ([id]: Claims[number]): boolean => {
  const [tab, gift] = String(id).split('.');
  return gift !== undefined && Number(tab) !== ShownTab.instance.curIdx;
};

/**
 * Claims everything in a list with one tap, also rewards that appear after the tap. Each reward is asked for once.
 * `bottom` is the lower edge of the list's paper.
 */
export class ClaimAll {
  /** The ids of the rewards that were asked for since the tap. Undefined if no tap counts any more. */
  private asked?: Set<number | string>;
  private end = 0;
  private readonly gains = new Gains();

  constructor(
    private readonly button: Button,
    private readonly lists: Component[],
    private readonly due: () => Claims,
    private readonly bottom = TABS,
  ) {
    button.pin({ bottom: bottom + GAP });
    button.on(TAP, () => {
      this.asked = new Set();
      this.update();
    });
  }

  /** Called when the list has changed. */
  update(): void {
    const due = this.due();
    this.button.visible = due.length > 1 || due.some(isElsewhere);
    // All rewards lie on other tabs, and the text says so.
    this.button.textId = due.every(isElsewhere) ? 1018371 /* 领取其他奖励 */ : 1006004 /* 一键领取 */;
    for (const list of this.lists)
      list.pin({ bottom: this.bottom + PADDING + (this.button.visible ? BUTTON_HEIGHT + GAP : 0) });
    for (const [id, claim] of due) {
      if (!this.asked || this.asked.has(id)) continue;
      this.asked.add(id);
      clock.cancel(this.end);
      this.end = clock.after(LISTENING_TIME, () => this.stop());
      claim((rewards) => this.gains.add(rewards));
    }
    // After a claim, the list can be empty for a moment: the server tells a little later what the claim has brought.
    if (!this.asked?.size) this.stop();
  }

  /** Called when the player looks at something else. */
  stop(): void {
    this.asked = undefined;
  }
}
