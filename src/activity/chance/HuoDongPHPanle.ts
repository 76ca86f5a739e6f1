/*
 * Shows the ranking of one activity: three places on a podium, the places after them in a list,
 * and the player's own place at the bottom. Opening the panel stores the hall and dispatches an
 * event for the ranking; the contents are drawn when the shared data signals `davph`. Gaps in the
 * ranking are filled with empty places, so the length of the list does not depend on the number of
 * players. The count that a place asks for is looked up in the reward tiers of the hall, for
 * podium, rows and footer alike.
 */
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { HDRankRewardDefinition, type HDRankRewardVo } from '../../config/tables/HDRankRewardDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards, lacquer, PADDING, page, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, column, group, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { PODIUM_HEIGHT, PODIUM_TOP, podium } from '../../widgets/ranks/Ranking';
import { type Ranked, rankMark } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { groupOf } from '../hub/ActivityData';
import { HuoDongPHEvent } from './ChanceEvents';
import { HuoDongData, type Place } from './HuoDongData';

/** The numbers of the tables with the rewards for places, such as "1:702": group and list. */
const boards: Record<number, number> = Object.fromEntries(
  [Halls.petWheel, Halls.weaponWheel, Halls.recruiting].map((hall, k) => [hall, Tuning.boardRewards[k]]),
);
/**
 * Stands in when the setting of a hall has no entry for the activity's current group.
 */
const USUAL_BOARD = 701;
/**
 * With three places on the podium, the list below holds the other 97.
 */
const LAST_PLACE = 100;
const ON_PODIUM = 3;
/** Rewards for places after this one are shown as "20+". */
const LAST_TIER = 20;

/**
 * Splits a setting such as "1:702;2:703" into pairs and takes the one whose group is current:
 * group 2 reads list 703. Group 5 is not named there and falls back to 701.
 */
function tiersOf(hall: number): HDRankRewardVo[] {
  const lists = tunedText(boards[hall])
    .split(';')
    .map((list) => list.split(':'));
  // The empty array lets the default apply when no pair matches. The group is compared as a
  // number, since the parts of the split text are strings.
  const [, board = USUAL_BOARD] = lists.find(([group]) => Number(group) === groupOf(hall)) ?? [];
  return HDRankRewardDefinition.instance.getListVo(Number(board));
}

/** How many draws or recruits a place asks for. Empty for places without a reward. */
function askedFor(hall: number, rank: number): number | '' {
  // Both ends of a tier belong to it: in a tier from 4 to 10, rank 4 and rank 10 match and rank 11
  // does not. The first matching tier wins.
  const tier = tiersOf(hall).find((one) => {
    const { first, last } = tierOf(one);
    return first <= rank && rank <= last;
  });
  // A tier that asks for 0 still shows 0; the empty text is for a place outside the tiers.
  return tier?.value ?? '';
}

const middle = { top: 0, bottom: 2, verticalAlign: 'middle', fit: true } as const;
/** How often a player has drawn, and how often the place asks for, in columns of rows that are 584 pixels wide. */
const columns = {
  namelb: { x: 288, width: 130, align: 'center' },
  dmg: { x: 434, width: 134, align: 'center' },
} as const;
/**
 * The x of the names, shared by the rows, the column title and the player's own line, so that they
 * stay aligned.
 */
const NAME = 84;

/** A place on the list. Nobody may hold it yet. */
class HuoDongPHRender extends cellWith(
  skin(
    'HuoDongPHRenderSkin',
    { width: 584, height: 52, touchChildren: false },
    card('ground'),
    rankMark('mark', { x: 8, centerY: -1 }),
    label('lb0', { look: 'onPaper', x: NAME, width: 196, ...middle }),
    label('namelb', { look: 'onPaper', ...columns.namelb, ...middle }),
    label('dmg', { look: 'onPaper', ...columns.dmg, ...middle }),
  ),
)<Place & { hall: number }> {
  /**
   * Rows are redrawn from their data alone, so each text is set for empty places too. An empty
   * place has no `pid`; as text that is "undefined", which does not match a real player's id, and
   * the row keeps the plain ground. Comparing as text also lets a number equal the same id held as
   * a string.
   */
  protected refresh(): void {
    const { hall, rank, pid, name, value = 0 } = this.data;
    this.ground.source = String(pid) === String(RoleData.instance.pid) ? cards.chosen : cards.open;
    this.mark.show(rank);
    this.lb0.text = name ?? getLanguage(1008034 /* 虚位以待 */);
    this.namelb.text = name ? AutoUtil.getNumberStr(value) : '';
    // Shown for empty places as well, so that players can see what it takes to get there.
    this.dmg.text = askedFor(hall, rank);
  }
}

/**
 * The titles use consecutive text ids, so `k` picks both the column and the text: 3 gives 1008019,
 * which the podium also uses for its notes. PADDING is added because the titles lie directly on
 * the page, whereas the column positions count from the edge of the rows.
 */
const title = (k: number, place: { x: number; width?: number; align?: 'center' }) =>
  label({ look: 'noteOnPaper', y: 14, ...place, x: PADDING + place.x, textId: 1008016 /* 名次… */ + k });

const HuoDongPHPanleSkin = skin(
  'HuoDongPHPanleSkin',
  { ...SCREEN, touchThrough: true },
  podium('podium', { y: PODIUM_TOP }),
  label('lb', { look: 'body', size: 20, centerX: 0, y: 112, width: 300, align: 'center', fit: true }),
  button('btn', { right: 16, y: 104, width: 130, kind: 'second', textId: 1008006 /* 名次奖励 */ }),
  page(
    'panel',
    { top: PODIUM_TOP + PODIUM_HEIGHT, bottom: ABOVE_TABS },
    title(0, { x: 8, width: 64, align: 'center' }),
    title(1, { x: NAME }),
    title(2, columns.namelb),
    title(3, columns.dmg),
    rowList('bar', 'list', { top: 42, bottom: 98, itemRenderer: () => HuoDongPHRender, layout: column({ vgap: 4 }) }),
    lacquer(
      { left: PADDING, right: PADDING, bottom: 14, height: 78 },
      label('lb2', { look: 'body', x: NAME, y: 12, width: 196, fit: true }),
      label({ look: 'note', x: NAME, y: 43, textId: 1008014 /* 我的名次 */ }),
      label('lb4', { look: 'gain', x: 288, width: 280, align: 'center', ...middle, textId: 1008015 /* 尚未上榜 */ }),
      group(
        'group',
        { left: 0, right: 0, top: 0, bottom: 0 },
        rankMark('mark', { x: 8, centerY: 0 }),
        label('namelb', { look: 'heading', size: 24, ...columns.namelb, ...middle }),
        label('dmg', { look: 'heading', size: 24, ...columns.dmg, ...middle }),
      ),
    ),
  ),
);

/** The ranking of an event: its first players, and the conditions and rewards of the places. */
export class HuoDongPHPanle extends skinned(UIPanel, HuoDongPHPanleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.mark.number.look = 'heading';
    this.lb.text = `${getLanguage(1008021 /* 次数越多 */)},${getLanguage(1008035 /* 名次越高 */)}`;
    this.watch(HuoDongData.instance, ['davph'], this.update);
    this.btn.on(TAP, () => {
      // Read at the tap, so the tiers belong to the hall and group of that moment.
      const tiers = tiersOf(this.hall).map((tier) => ({ ...tierOf(tier), most: LAST_TIER }));
      // “名次奖励” “前100名有奖，” “活动结束时按名次发放”
      RewardTiers.instance.show(getLanguage(1008006), tiers, getLanguage(1008022) + getLanguage(1008013));
    });
  }

  /**
   * Each opening dispatches the event again, even for the same hall. Until `davph` changes, the
   * panel keeps what it showed before.
   */
  override show(hall = this.hall): void {
    super.show();
    this.hall = hall;
    MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongPHEvent({ hall }));
  }

  private update(): void {
    const { hall } = this;
    const { phList, myPaiMing } = HuoDongData.instance;
    // Index k stands for rank k + 1, whatever the order of `phList`. If ranks 1 and 3 have come,
    // rank 2 becomes an entry with nothing but its rank. The comparison is strict, so ranks must
    // be numbers.
    const places = Array.from(
      { length: LAST_PLACE },
      (_, k): Place => phList.find(({ rank }) => rank === k + 1) ?? { rank: k + 1 },
    );
    this.podium.show(places.slice(0, ON_PODIUM).map((place) => onPodium(hall, place)));
    // The hall travels in the data of each row, because a row needs it to look up the count asked
    // for.
    this.list.dataProvider = places.slice(ON_PODIUM).map((place) => ({ ...place, hall }));
    // No entry of one's own counts as rank 0. That hides the group with place and count and shows
    // the "not ranked" label in the same space; a rank such as 12 does the reverse.
    const rank = Number(myPaiMing?.rank ?? 0);
    this.lb2.text = RoleData.instance.nickName;
    this.group.visible = rank > 0;
    this.lb4.visible = !rank;
    this.mark.show(rank);
    this.namelb.text = AutoUtil.getNumberStr(myPaiMing?.value ?? 0);
    this.dmg.text = askedFor(hall, rank);
  }
}

/**
 * Without a name the place is open: value and picture are left out, while the note with the count
 * asked for remains.
 */
const onPodium = (hall: number, { rank, name, value = 0, picture, titleId }: Place): Ranked => ({
  rank,
  name: name ?? getLanguage(1008034 /* 虚位以待 */),
  note: `${getLanguage(1008019 /* 所需次数 */)} ${askedFor(hall, rank)}`,
  value: name ? AutoUtil.getNumberStr(value) : '',
  picture: name ? picture : undefined,
  titleId,
});
