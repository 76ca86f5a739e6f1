import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { clockWell, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { ranking } from '../../widgets/ranks/Ranking';
import { type Ranked, RankRow } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { ActivityData } from './ActivityData';
import { HuoDongPHEvent } from './ActivityEvents';
import { HuoDongData, type Place } from './HuoDongData';
import { HDRankRewardDefinition, type HDRankRewardVo } from './tables';

/** The numbers of the tables with the rewards for places, such as "1:702": group and list. */
const boards: Record<number, number> = Object.fromEntries(
  [Halls.petWheel, Halls.weaponWheel, Halls.recruiting].map((hall, k) => [hall, Tuning.boardRewards[k]]),
);
const USUAL_BOARD = 701;
const FIRST_GROUP = '1';
const LAST_PLACE = 100;
const ON_PODIUM = 3;

function tiersOf(hall: number): HDRankRewardVo[] {
  const lists = tunedText(boards[hall])
    .split(';')
    .map((list) => list.split(':'));
  const [, board = USUAL_BOARD] = lists.find(([group]) => group === FIRST_GROUP) ?? [];
  return HDRankRewardDefinition.instance.getListVo(Number(board));
}

/** The condition and the reward of a place. */
const tierAt = (hall: number, rank: number): HDRankRewardVo | undefined =>
  tiersOf(hall).find((one) => {
    const { first, last } = tierOf(one);
    return first <= rank && rank <= last;
  });

const askedFor = (hall: number, rank: number): number => tierAt(hall, rank)?.value ?? 0;

/** The row of a place. A free place says how much a player needs for it. */
const shown = (hall: number, { rank, name, value = 0, picture }: Place): Ranked => ({
  rank,
  name: name ?? getLanguage(1008034 /* 虚位以待 */),
  // “招募满{0}次，就能坐这里” “转满{0}次，就能坐这里”
  note: name ? '' : getLanguage(hall === Halls.recruiting ? 1013108 : 1013109, askedFor(hall, rank)),
  value: name ? AutoUtil.getNumberStr(value) : '',
  picture: name ? picture : undefined,
});

/** A step of the podium, which has less room for words. */
const onPodium = (hall: number, place: Place): Ranked => {
  const step = shown(hall, place);
  return place.name ? step : { ...step, value: getLanguage(1019431 /* 满{0}次就有 */, askedFor(hall, place.rank)) };
};

/** What a player without a place still needs for the last place. */
function wayIn(hall: number): string {
  const done = ActivityData.instance.actList[hall]?.num ?? 0;
  const asked = Math.min(...tiersOf(hall).map(({ value }) => value));
  return asked > done && asked < Infinity
    ? getLanguage(1012200 /* 已有{0}次，再… */, done, asked - done)
    : getLanguage(1008015 /* 尚未上榜 */);
}

/**
 * What a player with a place still needs for a better one: to pass the next player, or to reach the next free place.
 */
function wayUp(hall: number, { rank, value = 0 }: Place): string {
  const { phList } = HuoDongData.instance;
  const above = phList.findLast((place) => place.rank < rank);
  if (rank === 1) return getLanguage(1012557 /* 榜首是你，守住它 */);
  if (above?.rank === rank - 1) {
    return getLanguage(1012558 /* 再{0}次，超过… */, (above.value ?? 0) + 1 - value, above.name ?? '');
  }
  let free = rank - 1;
  while (free - 1 > (above?.rank ?? 0) && askedFor(hall, free - 1) === askedFor(hall, free)) free--;
  return getLanguage(1012559 /* 再{0}次，升到… */, askedFor(hall, free) - value, free);
}

class PlaceRow extends RankRow<Place & { hall: number }> {
  protected ranked = (place: Place & { hall: number }): Ranked => shown(place.hall, place);
  protected override isOwn = ({ pid }: Place): boolean => String(pid) === String(RoleData.instance.pid);
  /** The prize of a free place. */
  private prize = assign(new BossRWRender(), { x: 500, y: 8, scaleX: 0.62, scaleY: 0.62 });

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(this.prize);
  }

  protected override refresh(): void {
    super.refresh();
    const { hall, name, rank } = this.data;
    [this.prize.data] = getRewards(tierAt(hall, rank)?.reward);
    this.prize.visible = !name;
  }
}

const HuoDongPHPanleSkin = skin(
  'HuoDongPHPanleSkin',
  { ...SCREEN, touchThrough: true },
  ranking(() => PlaceRow, { bottom: ABOVE_TABS }),
  clockWell('time', { x: 14, y: 110, width: 176 }),
  button('btn', { right: 16, y: 104, width: 130, kind: 'second', textId: 1008006 /* 名次奖励 */ }),
);

/** The ranking of an event: its first players, and the conditions and rewards of the places. */
export class HuoDongPHPanle extends skinned(UIPanel, HuoDongPHPanleSkin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(HuoDongData.instance, ['davph'], this.update);
    this.btn.on(TAP, () =>
      // “名次奖励” “活动结束时按名次发放”
      RewardTiers.instance.show(getLanguage(1008006), tiersOf(this.hall).map(tierOf), getLanguage(1008013)),
    );
  }

  override show(hall = this.hall): void {
    super.show();
    this.hall = hall;
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime);
    MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDongPHEvent({ hall }));
  }

  private update(): void {
    const { phList, myPaiMing } = HuoDongData.instance;
    const places = Array.from(
      { length: LAST_PLACE },
      (_, k): Place => phList.find(({ rank }) => rank === k + 1) ?? { rank: k + 1 },
    );
    this.podium.show(places.slice(0, ON_PODIUM).map((place) => onPodium(this.hall, place)));
    this.list.dataProvider = places.slice(ON_PODIUM).map((place) => ({ ...place, hall: this.hall }));
    const { nickName, pictureId } = RoleData.instance;
    const rank = myPaiMing?.rank ?? 0;
    const mine = { rank, name: nickName, value: myPaiMing?.value ?? 0, picture: pictureId };
    this.own.show(rank ? { ...mine, note: wayUp(this.hall, mine) } : { ...mine, note: wayIn(this.hall), value: '' });
  }
}
