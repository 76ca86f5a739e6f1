import type { Claims } from '../../core/hooks';
import { PADDING, TABS } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { clock } from '../../engine/clock';
import { type Component, TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { ShownTab } from '../TabRender';
import { Gains } from './Gains';

const BUTTON_HEIGHT = 60;
/** Room between the list, the button and the edge of the paper. */
const GAP = 18;

/** The button below a list that claims all its rows, while more than one waits. */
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
 * Milliseconds after a tap's last claim in which it still takes what turns up: the server may be slow, and may refuse
 * one.
 */
const LISTENS_FOR = 3000;

/** What lies on another tab is named by it: "3.17". One thing that lies here has a button of its own. */
const isElsewhere = ([id]: Claims[number]): boolean => {
  const [tab, gift] = String(id).split('.');
  return gift !== undefined && Number(tab) !== ShownTab.instance.curIdx;
};

/**
 * Claims a whole list with one tap: all that waits there, each once, and what comes up behind it. `bottom` is where the
 * list's paper ends.
 */
export class ClaimAll {
  /** What was claimed since the tap. */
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

  /** The list has changed. */
  update(): void {
    const due = this.due();
    this.button.visible = due.length > 1 || due.some(isElsewhere);
    // Nothing of what is seen here would be taken.
    this.button.textId = due.every(isElsewhere) ? 1018371 /* 领取其他奖励 */ : 1006004 /* 一键领取 */;
    for (const list of this.lists)
      list.pin({ bottom: this.bottom + PADDING + (this.button.visible ? BUTTON_HEIGHT + GAP : 0) });
    for (const [id, claim] of due) {
      if (!this.asked || this.asked.has(id)) continue;
      this.asked.add(id);
      clock.cancel(this.end);
      this.end = clock.after(LISTENS_FOR, () => this.stop());
      claim((rewards) => this.gains.add(rewards));
    }
    if (!due.length) this.stop();
  }

  /** The player looks at something else. */
  stop(): void {
    this.asked = undefined;
  }
}
