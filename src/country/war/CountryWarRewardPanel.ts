/*
 * Builds one dialog for two kinds of rewards and fills it from the reward table. showWarRewards is
 * the way in: it picks a title and the results for the given type, looks up their rewards, and
 * passes both lists to the shared panel. The panel's show then sizes the upper list by its number
 * of rows and gives the rest of the height to the lower one. The positions in the skin are
 * therefore only complete after show has run.
 */
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, heading, SCREEN, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { group, label, list } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { type Tier, TierRow } from '../../widgets/ranks/RewardTiers';
import { FIGHTERS, KILL, LOST, PEOPLE, ROUND, SEASON, WON } from './rules';
import { CountryWarDefinition } from './tables';

/**
 * One row of the upper list: a result such as a win, already in the player's language, and its
 * items, already parsed for display.
 */
interface Named {
  name: string;
  reward: IItemDisplay[];
}

const CountryWarRewardRenderSkin = skin(
  'CountryWarRewardRenderSkin',
  { width: 552, height: 106 },
  card({}),
  label('placeLb', { look: 'onPaper', x: 8, y: 38, width: 92, align: 'center', fit: true }),
  list('list', { x: 108, y: 8, itemRenderer: () => BossRWRender, layout: row({ hgap: GAP }) }),
);

/** The reward for one result. */
class CountryWarRewardRender extends skinned(ListRenderer<Named>, CountryWarRewardRenderSkin) {
  protected refresh(): void {
    this.placeLb.text = this.data.name;
    this.list.dataProvider = this.data.reward;
  }
}

const rows = { x: 16, width: 552 };
/** Height of a list's first row, and what each further one adds. */
const FIRST_ROW = 110;
/**
 * Used for every row after the first, so two rows need 110 + 115 = 225.
 */
const NEXT_ROW = 115;
/** Height of the second list's heading. */
const HEADING_HEIGHT = 62;
/** Height that both lists share. */
const LISTS_HEIGHT = 664;
/** The line below each heading, which says when the rewards are paid. */
const note = { look: 'noteOnPaper', left: 24, right: 24, align: 'center', fit: true } as const;

const CountryWarRewardPanelSkin = skin(
  'CountryWarRewardPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 860, title: 'title', close: 'btn' },
    heading('lb0', { y: 48, textId: 1006565 /* 每轮奖励 */ }),
    label('namedNote', { ...note, y: 80 }),
    scrollList('namedBar', 'namedRows', {
      ...rows,
      y: 110,
      itemRenderer: () => CountryWarRewardRender,
      layout: column({ vgap: 5 }),
    }),
    group(
      'tiersHead',
      { width: 584, height: HEADING_HEIGHT },
      heading('lb1', { y: 0, textId: 1006566 /* 赛季排名 */ }),
      label('tiersNote', { ...note, y: 32 }),
    ),
    scrollList('tiersBar', 'tierRows', {
      ...rows,
      itemRenderer: () => TierRow,
      layout: column({ vgap: 5 }),
    }),
  ),
);

/** The rewards of the war: for the results of a round, and for places at the end of the season. */
export class CountryWarRewardPanel extends skinned(Dialog, CountryWarRewardPanelSkin) {
  static get instance(): CountryWarRewardPanel {
    return single(CountryWarRewardPanel);
  }

  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // One handler serves both lists, so a tapped reward is treated alike in either of them.
    for (const each of [this.namedRows, this.tierRows]) each.on(TAP, showTappedItem);
  }

  /**
   * Needs at least one named row, since the height counts the first row apart from the others. The
   * texts come as language ids; the first note goes under the upper heading and the second under
   * the lower one.
   */
  override show(title: number, notes: [number, number], named: Named[], tiers: Tier[]): void {
    super.show();
    this.title.text = getLanguage(title);
    this.namedNote.text = getLanguage(notes[0]);
    this.tiersNote.text = getLanguage(notes[1]);
    // With three named rows this is 110 + 2 * 115 = 340. The lower heading then moves to 110 + 340
    // + 4 = 454, and its list starts at 516 with a height of 664 - 340 = 324. With two rows the
    // list starts at 401 and is 439 high. Both cases end at 840, inside the panel's 860.
    const height = FIRST_ROW + NEXT_ROW * (named.length - 1);
    this.namedBar.height = height;
    this.tiersHead.y = this.namedBar.y + height + 4;
    assign(this.tiersBar, { y: this.tiersHead.y + HEADING_HEIGHT, height: LISTS_HEIGHT - height });
    this.namedRows.dataProvider = named;
    this.tierRows.dataProvider = tiers;
    // The dialog is reused, so a place scrolled to in an earlier showing would otherwise remain
    // for the new tiers.
    this.tiersBar.scrollV = 0;
  }
}

/**
 * The order of the results is the order of the rows on screen. Fighters have one row more than the
 * people, for kills, and so get the taller upper list. The result codes are the third key of the
 * reward table.
 */
const sets: Record<typeof PEOPLE | typeof FIGHTERS, { title: number; results: [name: number, result: number][] }> = {
  [PEOPLE]: {
    title: 1006541 /* 国家奖励 */,
    results: [
      [1006544 /* 获胜 */, WON],
      [1006545 /* 惜败 */, LOST],
    ],
  },
  [FIGHTERS]: {
    title: 1006542 /* 勇士奖励 */,
    results: [
      [1006544 /* 获胜 */, WON],
      [1006545 /* 惜败 */, LOST],
      [1006540 /* 击杀 */, KILL],
    ],
  },
};

/** Shows the rewards for all people of a country, or for those who fight for it. */
export function showWarRewards(type: keyof typeof sets): void {
  const rewards = CountryWarDefinition.instance;
  const { title, results } = sets[type];
  // getReward parses the rewards into items here, because the row's list takes them as they are.
  const named = results.map(([name, result]) => ({
    name: getLanguage(name),
    reward: rewards.getReward(type, ROUND, result),
  }));
  // Four places, each a tier of its own, so first and last are equal. Unlike the rows above, a
  // tier carries the reward as the table's raw text. A place without a table row gets an empty
  // text.
  const tiers = [1, 2, 3, 4].map((rank) => ({
    first: rank,
    last: rank,
    reward: rewards.find(type, SEASON, rank)?.reward ?? '',
  }));
  CountryWarRewardPanel.instance.show(title, [1006543 /* 每轮战后发放 */, 1006546 /* 赛季末按名次发… */], named, tiers);
}
