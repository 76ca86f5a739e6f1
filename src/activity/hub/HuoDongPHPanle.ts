/*
 * Shows the first hundred places of an event's ranking, with vacant places filled in, and the
 * player's own place below. Showing the panel stores the hall and sends a request for the ranking;
 * the rows are built when HuoDongData signals `davph`. What a place asks for comes from reward
 * tiers, which depend on the hall and its current group. The same tiers fill the window behind the
 * button.
 */
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { ranking } from '../../widgets/ranks/Ranking';
import { type Ranked, RankRow } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { groupOf } from './ActivityData';
import { HuoDongPHEvent } from './ActivityEvents';
import { HuoDongData, type Place } from './HuoDongData';
import { HDRankRewardDefinition, type HDRankRewardVo } from './tables';

/** The numbers of the tables with the rewards for places, such as "1:702": group and list. */
const boards: Record<number, number> = Object.fromEntries(
  [Halls.petWheel, Halls.weaponWheel, Halls.recruiting].map((hall, k) => [hall, Tuning.boardRewards[k]]),
);
/**
 * Used when the tuning text has no entry for the current group.
 */
const USUAL_BOARD = 701;
const LAST_PLACE = 100;
const ON_PODIUM = 3;
/** Rewards for places after this one are shown as "20+". */
const LAST_TIER = 20;

function tiersOf(hall: number): HDRankRewardVo[] {
  // The text is a list of pairs split by semicolons. With "1:702;2:703", group 2 takes list 703,
  // while group 5 finds no pair and falls back to 701.
  const lists = tunedText(boards[hall])
    .split(';')
    .map((list) => list.split(':'));
  const [, board = USUAL_BOARD] = lists.find(([group]) => Number(group) === groupOf(hall)) ?? [];
  return HDRankRewardDefinition.instance.getListVo(Number(board));
}

/** How many draws or recruits a place asks for. */
function askedFor(hall: number, rank: number): number {
  // Both ends of a tier belong to it: one from 4 to 10 covers places 4 and 10. A place outside
  // every tier asks for 0.
  const tier = tiersOf(hall).find((one) => {
    const { first, last } = tierOf(one);
    return first <= rank && rank <= last;
  });
  return tier?.value ?? 0;
}

/** The row of a place, with what it asks for. */
const shown = (hall: number, { rank, name, value = 0, picture, titleId }: Place): Ranked => ({
  rank,
  name: name ?? getLanguage(1008034 /* 虚位以待 */),
  note: getLanguage(1008019 /* 需要 {0} 次 */, askedFor(hall, rank)),
  value: name ? AutoUtil.getNumberStr(value) : '',
  picture: name ? picture : undefined,
  titleId,
});

/**
 * Each row carries the hall in its data, because the conditions can't be looked up from the place
 * alone.
 */
class PlaceRow extends RankRow<Place & { hall: number }> {
  protected ranked = (place: Place & { hall: number }): Ranked => shown(place.hall, place);
  /**
   * Both ids are compared as text, so a number and a string with the same digits match.
   */
  protected override isOwn = ({ pid }: Place): boolean => String(pid) === String(RoleData.instance.pid);
}

const HuoDongPHPanleSkin = skin(
  'HuoDongPHPanleSkin',
  { ...SCREEN, touchThrough: true },
  ranking(() => PlaceRow, { bottom: ABOVE_TABS }),
  button('btn', { right: 16, y: 104, width: 130, kind: 'second', textId: 1008006 /* 名次奖励 */ }),
);

/** The ranking of an event: its first players, and the conditions and rewards of the places. */
export class HuoDongPHPanle extends skinned(UIPanel, HuoDongPHPanleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(HuoDongData.instance, ['davph'], this.update);
    this.btn.on(TAP, () => {
      // The window gets the tiers of the hall at the time of the tap, so they follow a change of
      // hall or group.
      const tiers = tiersOf(this.hall).map((tier) => ({ ...tierOf(tier), most: LAST_TIER }));
      RewardTiers.instance.show(getLanguage(1008006 /* 名次奖励 */), tiers, getLanguage(1008013 /* 活动结束时按名… */));
    });
  }

  override show(hall = this.hall): void {
    super.show();
    this.hall = hall;
    // Asks anew each time the panel is shown. The hall must be stored by then, since the rows
    // built from the answer read it.
    MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongPHEvent({ hall }));
  }

  private update(): void {
    const { phList, myPaiMing } = HuoDongData.instance;
    // Places are matched by rank, not by their order in the list. If ranks 1 and 3 are known, rank
    // 2 becomes a place without a name, which is shown as vacant but still with its condition.
    const places = Array.from(
      { length: LAST_PLACE },
      (_, k): Place => phList.find(({ rank }) => rank === k + 1) ?? { rank: k + 1 },
    );
    this.podium.show(places.slice(0, ON_PODIUM).map((place) => shown(this.hall, place)));
    // The podium has taken the first three, so the list starts at place 4 and holds 97 rows.
    this.list.dataProvider = places.slice(ON_PODIUM).map((place) => ({ ...place, hall: this.hall }));
    const { nickName, pictureId } = RoleData.instance;
    const rank = myPaiMing?.rank ?? 0;
    const mine = { rank, name: nickName, value: myPaiMing?.value ?? 0, picture: pictureId };
    // Rank 0 stands for a player without a place. Such a row skips the lookup of a condition and
    // says instead that the player isn't ranked.
    this.own.show(rank ? shown(this.hall, mine) : { ...mine, note: getLanguage(1008015 /* 尚未上榜 */), value: '' });
  }
}
