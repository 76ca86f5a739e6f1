import { ActivityData } from '../activity/hub/ActivityData';
import { nextCityReward, TargetData } from '../activity/targets/TargetData';
import { WelfareData } from '../activity/welfare/WelfareData';
import { headOf, MonsterGroupDefinition, unitsOf } from '../battle/tables';
import { getRewards, withCount } from '../config/formats/rewards';
import { CORE, UI_ID_WELFARE } from '../core/constants';
import { askFeatures } from '../core/feature';
import type { Aim, IItemDisplay } from '../core/hooks';
import { MvcEventDispatcher } from '../core/mvc/events';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { lacquer } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { image, label } from '../engine/kit';
import { resources } from '../engine/resources';
import { SECOND } from '../engine/units';
import { type HeroVo, heroesIn, newHero } from '../player/hero/HeroVo';
import type { UnitVo } from '../player/hero/UnitVo';
import { foretell, Joiners } from '../player/lineUp/joiners';
import { isBarred } from '../player/lineUp/riddles';
import { RoleData } from '../player/RoleData';
import { ShopHallDefinition } from '../shop/tables';
import { Advice } from '../widgets/bestStep';
import { ShowRewardPanel } from '../widgets/dialogs/ShowRewardPanel';
import { iconOf, tint } from '../widgets/goods/itemCells';
import { showDetail } from '../widgets/heroes/heroCells';
import { visit } from '../widgets/visit';
import { TargetBattleDrawEvent } from './campaign/GuaJiXQEvents';
import { STAGES } from './campaign/rules';
import { BattleDefinition } from './campaign/tables';
import { faceOf, showFramed } from './face';
import type { MainScenePanel } from './MainScenePanel';
import { FEW_EVENINGS } from './PowerGap';
import { TopIconData } from './TopIconData';

/** The first stage at which the plate shows. In the first city the map already tells which heroes join. */
const FIRST_STAGE = 41;

const face = { x: 8, y: 10, width: 46, height: 46, touchEnabled: false };
const line = { x: 58, width: 86, align: 'center', fit: true, touchEnabled: false } as const;

/** The plate below the small map. */
export const aimPart = lacquer(
  'aimGroup',
  { x: 473, y: 346, width: 155, height: 66, visible: false },
  image('aimFrame', face),
  image('aimPic', face),
  label('aimName', { look: 'count', size: 20, y: 8, ...line }),
  label('aimWay', { look: 'gain', size: 18, y: 34, ...line }),
);

interface Companion {
  kind: number;
  /** Stages still to be won. 0 if the hero is there and can join now. */
  stages: number;
}

/** The next hero who joins in the campaign and whom the player doesn't have yet. */
function nextCompanion(): Companion | undefined {
  const { dungeonId, heroList } = RoleData.instance;
  const known = new Set(heroList.map(({ heroId }) => heroId));
  for (const { id, city_reward } of BattleDefinition.instance.rewardIds) {
    const [kind] = id > TargetData.instance.hasRewardId ? heroesIn(city_reward) : [];
    if (kind && id < dungeonId) return { kind, stages: 0 };
    if (kind && !known.has(kind)) return { kind, stages: id - dungeonId + 1 };
  }
  return undefined;
}

/** The next chest of the campaign: the first thing in it, and the stages still to be won. */
function nextChest(): { goods: IItemDisplay; stages: number } | undefined {
  const { dungeonId } = RoleData.instance;
  const next = BattleDefinition.instance.list.find(({ id, gk_reward }) => id >= dungeonId && gk_reward);
  const [goods] = getRewards(next?.gk_reward);
  return goods && { goods, stages: next!.id - dungeonId + 1 };
}

/** A page of the plate: the hero or reward that it shows, and the way there. */
interface Page extends Aim {
  /** The hero whose face is shown in place of `pic`. */
  hero?: UnitVo;
  /** Whether a hero can join now. */
  isDue?: boolean;
}

const pictureOf = ({ hero, pic }: Page): string | undefined => (hero ? faceOf(hero) : pic);

/** How long each page of the plate is shown. */
const PAGE_TIME = 6 * SECOND;
const turnNow = (): number => Math.floor(Date.now() / PAGE_TIME);
/** The picture for games that begin soon. */
const FEAST = 'tipBtn_json.topBtn_d_14';

/**
 * A plate with reasons to play on for days. Its pages take turns: the next hero or chest of the campaign, the next hero
 * who gets a place in the line-up, the player's rank in the week's contest, and what comes tomorrow. If the boss is too
 * strong and nothing is left to do today, it names the evening on which the player can win. A tap shows more, leads
 * there, or lets a waiting hero join.
 */
export class DistantAim {
  private hero?: HeroVo;
  private page?: Page;
  private turn = 0;

  constructor(private screen: MainScenePanel) {
    screen.watch(RoleData.instance, ['dungeonId', 'update', 'enough'], () => this.show());
    screen.watch(TargetData.instance, ['update'], () => this.show());
    screen.watch(WelfareData.instance, ['qianDaoupdate'], () => this.show());
    screen.watch(Advice.instance, ['update'], () => this.show());
    screen.aimGroup.touchChildren = false;
    screen.aimGroup.on(TAP, () => this.page?.follow());
  }

  /** Turns the page when it is time. */
  goOn(): void {
    if (turnNow() !== this.turn) this.show();
  }

  show(): void {
    const { aimGroup, aimFrame, aimPic, aimName, aimWay } = this.screen;
    const pages = this.pages;
    this.turn = turnNow();
    const page = pages[this.turn % pages.length];
    this.page = page;
    aimGroup.visible = !!page;
    if (!page) return;
    const { name, distance, quality, isDue } = page;
    showFramed(aimFrame, aimPic, pictureOf(page), quality || undefined);
    const next = pictureOf(pages[(this.turn + 1) % pages.length]);
    if (next) void resources.loadLater(next);
    aimName.text = name;
    tint(aimName, quality);
    aimWay.text = distance;
    const light = UIUtil.showMcFlash(aimGroup, isDue ? 'task_effect' : '', { name: 'due', x: 78, y: 33 });
    // The light was drawn for the task's strip, which is wider and a little lower.
    light?.scale.set(0.7, 1.07);
  }

  /** If the next boss is too strong, the page for the next evenings stands in place of the campaign's. */
  private get pages(): Page[] {
    const road = this.onRoad();
    if (road?.isDue) return [road];
    const wall = wallPage();
    const contest = askFeatures('contests');
    const next = nextWelcome() ?? tomorrow();
    return [isBarred() && (wall || next) ? wall : road, seatPage(), contest, next].filter((page) => page !== undefined);
  }

  private onRoad(): Page | undefined {
    const next = RoleData.instance.dungeonId >= FIRST_STAGE ? nextCompanion() : undefined;
    if (!next) return undefined;
    const { kind, stages } = next;
    const isOnMap = stages > 0 && heroesIn(nextCityReward()?.city_reward).includes(kind);
    const chest = isOnMap || stages > STAGES ? nextChest() : undefined;
    if (chest) return goodsPage(chest.goods, getLanguage(1012462 /* {0}关后到手 */, chest.stages));
    if (this.hero?.heroId !== kind) this.hero = newHero(kind);
    const { hero } = this;
    return {
      name: hero.name,
      quality: hero.quality,
      hero,
      distance: stages ? getLanguage(1011662 /* {0}关后归队 */, stages) : getLanguage(1011667 /* 来了！迎接 */),
      isDue: !stages,
      follow: () => (stages ? showComing(next) : welcome()),
    };
  }
}

/** Shows the next hero at the level that he will have in the team, and when he joins. */
function showComing({ kind, stages }: Companion): void {
  const { hero, before } = foretell(kind);
  const joins = getLanguage(1011662 /* {0}关后归队 */, stages);
  hero.getform_intro = before ? getLanguage(1017601 /* {0}，接过{1… */, joins, before.name) : joins;
  showDetail(hero);
}

/** The next hero who gets a new place in the line-up. */
function seatPage(): Page | undefined {
  const { next } = Joiners.instance;
  if (!next) return undefined;
  const { hero, stage } = next;
  const distance = getLanguage(1015200 /* 再过{0}关可上… */, RoleData.instance.stagesTo(stage));
  return { name: hero.name, quality: hero.quality, hero, distance, follow: () => showDetail(hero) };
}

const goodsPage = (
  goods: IItemDisplay,
  distance: string,
  follow = () => ShowRewardPanel.instance.show(goods),
): Page => ({
  name: withCount(goods),
  quality: goods.quality,
  pic: iconOf(goods),
  distance,
  follow,
});

/** Windows with the gifts of all days, where players see what each gift is for. */
const [WELCOME, SIGN_IN] = [0, 1].map((tab) => () => visit(`1,${UI_ID_WELFARE},${tab}`));

/**
 * Whether the player could still get strong enough today: by growth, by rewards to take, or by a fight that can be won.
 */
function hasMoreToday(): boolean {
  const { list, list1 } = TopIconData.instance;
  const waits = [...list, ...list1].some(({ status, sells }) => status && !sells);
  return waits || Advice.instance.step?.gain !== undefined || !!askFeatures('tries');
}

/** The boss whom the player can beat after one evening or a few. */
function wallPage(): Page | undefined {
  const { nowBattleVo, enough, power, dungeonId, loginDay } = RoleData.instance;
  const { evenings = Number.POSITIVE_INFINITY } = Advice.instance;
  const leader = headOf(unitsOf(MonsterGroupDefinition.instance.find(nowBattleVo?.monster_id ?? 0)?.group_config));
  // The page must not send players away who could still win today. On the first day there is always a way.
  if (dungeonId < FIRST_STAGE || loginDay < 2 || !isBarred() || evenings > FEW_EVENINGS || !leader || hasMoreToday())
    return undefined;
  const distance =
    evenings > 1 ? getLanguage(1013614 /* 最多再等{0}晚 */, evenings) : getLanguage(1013613 /* 明晚就能赢 */);
  const missing = AutoUtil.getNumberStr1(enough - power);
  const says = getLanguage(1013615 /* 打赢{0}还差{… */, leader.name, missing);
  return {
    name: leader.name,
    quality: leader.quality,
    hero: leader,
    distance,
    follow: () => ErrorCode.addLanguage(says),
  };
}

/** The most valuable gift that the first week brings tomorrow. In the first city there is enough else to tell. */
function nextWelcome(): Page | undefined {
  const { signDays } = ActivityData.instance;
  const isNamed = signDays && RoleData.instance.dungeonId > STAGES;
  const gifts = isNamed ? getRewards(WelfareData.instance.welcome[signDays]?.reward) : [];
  const [dearest] = gifts.sort((a, b) => b.quality - a.quality);
  return dearest && goodsPage(dearest, getLanguage(1016808 /* 明天送到 */), WELCOME);
}

/**
 * A reason to come back tomorrow: a game that begins then, or tomorrow's gift, or a game that begins a little later.
 */
function tomorrow(): Page | undefined {
  const welfare = WelfareData.instance;
  if (!welfare.hasSigned) return undefined;
  const { hall = 0, days = 0 } = welfare.coming ?? {};
  const [gift] = getRewards(welfare.giftIn(1)?.reward);
  const isDear = gift?.quality >= LEAST_GRADE;
  if (gift && (!hall || (days > 1 && isDear))) return goodsPage(gift, getLanguage(1013060 /* 明天签到有 */), SIGN_IN);
  if (!hall) return undefined;
  const { name, intro } = ShopHallDefinition.instance.getVo(hall);
  const distance = days > 1 ? getLanguage(1013062 /* {0}天后开始 */, days) : getLanguage(1013061 /* 明天开始 */);
  return { name, quality: 0, pic: FEAST, distance, follow: () => ErrorCode.addLanguage(`${name}：${intro}`) };
}
/** Gifts of lower grades are no reason to come back. */
const LEAST_GRADE = 6;

/** Takes the next reward of the campaign. Rewards come in their order, so another one may be before the hero. */
function welcome(): void {
  const next = nextCityReward();
  if (next) MvcEventDispatcher.dispatch(CORE, new TargetBattleDrawEvent({ id: next.id }));
}
