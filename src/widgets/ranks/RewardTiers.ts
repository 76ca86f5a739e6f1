import { getRewards } from '../../config/formats/rewards';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, heading, moreBelow, rowList, SCREEN, scrollList, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { fitRows } from '../blocks';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { BossRWRender } from '../goods/itemCells';
import { rankMark } from './RankRow';

/** The reward for a range of places. */
export interface Tier {
  first: number;
  last: number;
  /** The reward, as the tables write it. */
  reward: string;
  /** Places after this one are shown as "100+". */
  most?: number;
}

/** Makes a tier from a table's row, whose `condition` is such as "4,10". */
export function tierOf({ condition, reward }: { condition: string; reward: string }): Tier {
  const [first, last] = condition.split(',').map(Number);
  return { first, last, reward };
}

const LAST_PLACE = 100;

const ROW = { width: 552, height: 106 };

const TierRowSkin = skin(
  'TierRowSkin',
  ROW,
  card({}),
  well('badge', { x: 6, centerY: -1, width: 96, height: 40 }),
  rankMark('mark', { x: 12, centerY: -1, width: 84 }),
  scrollList('bar', 'list', {
    x: 108,
    y: 8,
    width: 436,
    height: 92,
    itemRenderer: () => BossRWRender,
    layout: row({ hgap: GAP }),
  }),
);

/** A range of places, with its rewards. */
export class TierRow extends skinned(ListRenderer<Tier>, TierRowSkin) {
  protected override childrenCreated(): void {
    this.mark.number.look = 'body';
  }
  protected refresh(): void {
    const { first, last, reward, most = LAST_PLACE } = this.data;
    this.mark.show(first, last, most);
    this.badge.visible = !this.mark.medal.source;
    this.list.dataProvider = getRewards(reward);
  }
}

/** The greatest height of the rows. If there are more, they scroll. */
const MOST_ROWS_HEIGHT = 732;
const LIST_TOP = 86;
const HEAD_HEIGHT = 42;

const RewardTiersSkin = skin(
  'RewardTiersSkin',
  SCREEN,
  popup(
    'panel',
    { height: 844, title: 'title', close: 'btn' },
    label('note', { look: 'noteOnPaper', left: 24, right: 24, y: 52, align: 'center', fit: true }),
    heading('title0', { ground: 'headGround', y: LIST_TOP, width: 340 }),
    rowList('bar', 'list', { y: LIST_TOP, height: MOST_ROWS_HEIGHT, itemRenderer: () => TierRow }),
    moreBelow('more'),
  ),
);

/** Shows the rewards for each place of a ranking: `RewardTiers.instance.show(title, rows.map(tierOf), note)`. */
export class RewardTiers extends skinned(Dialog, RewardTiersSkin) {
  static get instance(): RewardTiers {
    return single(RewardTiers);
  }

  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
  }

  /** `head` is a line above the rows. */
  override show(title: string, tiers: Tier[], note = '', head = ''): void {
    super.show();
    this.title.text = title;
    this.note.text = note;
    this.title0.text = head;
    this.headGround.visible = !!head;
    const top = LIST_TOP + (head ? HEAD_HEIGHT : 0);
    this.panel.height += top - this.bar.y;
    this.bar.y = top;
    this.list.dataProvider = tiers;
    this.more.visible = fitRows(this, tiers.length, ROW.height + GAP, MOST_ROWS_HEIGHT);
    this.bar.scrollV = 0;
  }
}
