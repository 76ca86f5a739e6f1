import { getLanguage, levelText } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { band } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenBingDefinition } from '../../growth/weapons/tables';
import { setHero } from '../../widgets/heroes/heroCells';
import { RollingNumber } from '../../widgets/RollingNumber';
import { RoleData } from '../RoleData';
import type { HeroBefore, TeamStep } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { markOf } from './powerMarks';

/** The same hero before and after the steps. */
type Risen = [before: HeroBefore, now: HeroVo];

const CELL = { width: 112, height: 132 };
/** The levels of neighbours need a gap between them. */
const middle = { x: 5, width: CELL.width - 10, align: 'center', fit: true } as const;
const portrait = { x: 18, y: 0, width: 76, height: 76 };

const RisenHeroSkin = skin(
  'RisenHeroSkin',
  { ...CELL, touchEnabled: false },
  image('bg', portrait),
  image('pic', portrait),
  label('lv', { look: 'count', size: 20, y: 78, ...middle }),
  label('gain', { look: 'gain', size: 20, y: 102, ...middle }),
);

/** A hero who has risen: the old and the new level, and the gained power. */
class RisenHero extends skinned(ListRenderer<Risen>, RisenHeroSkin) {
  protected refresh(): void {
    const [before, now] = this.data;
    const gain = now.fighting - before.fighting;
    setHero(undefined, this.bg, now);
    this.pic.source = `${now.pic}_png`;
    this.lv.text = `${before.level === now.level ? '' : `${before.level}→`}${levelText(now.level)}`;
    this.gain.text = gain > 0 ? `+${Math.floor(gain)}` : '';
  }
}

const IN_ROW = 5;
/** Top of the list of steps, which can take several lines. */
const STEPS_TOP = 146;
/** Pixels between the steps and the heroes. */
const STEPS_GAP = 14;
/** Pixels below the heroes. */
const HEROES_FOOT = 20;
/** Height of the line about the next fight. It stands above the steps. */
const ROAD_HEIGHT = 52;
/** Space for weapons that have woken, with their names below. */
const WOKEN = { height: 214, middle: 88, scale: 0.56, apart: 200, most: 3 };
const line = { left: 40, right: 40, align: 'center', fit: true } as const;

const TeamUpPanelSkin = skin(
  'TeamUpPanelSkin',
  SCREEN,
  band(
    'panel',
    { height: STEPS_TOP + CELL.height + HEROES_FOOT, title: 'title', touchChildren: false },
    label('road', { look: 'gain', size: 34, y: 48, ...line }),
    group(
      'news',
      { left: 0, right: 0, touchChildren: false },
      label('power', { look: 'title', size: 44, y: 48, ...line }),
      label('gain', { look: 'gain', size: 30, y: 102, ...line }),
      label('steps', { look: 'note', size: 24, lineSpacing: 4, y: STEPS_TOP, ...line, fit: false }),
      group('weapons', { left: 0, right: 0, height: WOKEN.height }),
      label('wokenLb', { look: 'heading', ...line }),
    ),
    list('list', { centerX: 0, itemRenderer: () => RisenHero }),
  ),
);

const kinds: [TeamStep, name: number][] = [
  ['dressing', 1001170 /* 穿戴 */],
  ['levels', 1001101 /* 升级 */],
  ['advances', 1001102 /* 突破 */],
  ['stars', 1001104 /* 升星 */],
  ['training', 1001103 /* 培养 */],
  ['enhancing', 1001701 /* 强化 */],
  ['refining', 1001702 /* 精炼 */],
  ['gems', 1001703 /* 宝玉 */],
  ['weapons', 1003100 /* 神兵 */],
  ['waking', 1003115 /* 唤醒 */],
  ['pets', 1005700 /* 灵宠 */],
  ['formations', 1001204 /* 阵法 */],
  ['beasts', 1004000 /* 圣兽 */],
];

/**
 * Texts about the next fight after a defeat: the missing power is there, the team will win, or some power is still
 * missing.
 */
const CLOSED = 1016500 /* 差的补上了！ */;
const WINS = 1016501 /* 差的补上了，这回… */;
const SPARED = 1018384 /* 最缺的补上了，还… */;
const SPARES = 1018771 /* ，补上最缺的又抵… */;
const LACKS = 1012450 /* 还差{0}战力 */;

/** Milliseconds until the power begins to count. */
const COUNTING_DELAY = 360;
/** Milliseconds after which players have seen the counted power. */
const SEEN_AFTER = 3000;
/** Milliseconds that each hero in the list adds to `SEEN_AFTER`. */
const READING_TIME = 1000;

/** How many times a player sees the panel before it begins to close by itself. */
const TIMES_READ = 3;
/** The key under which the device keeps how often the player has seen the panel. */
const TIMES_KEY = 'teamUps';

/**
 * Tells by how much the needed power has sunk, because the hero who failed in the last fight has grown. Together with
 * the gain, that is what has closed the gap.
 */
function sparedFrom(before: number): string {
  const spared = before - RoleData.instance.enough;
  return spared > 0 ? getLanguage(SPARES, AutoUtil.getNumberStr1(spared)) : '';
}

/** Shows what the line-up has gained by one tap. */
export class TeamUpPanel extends skinned(Dialog, TeamUpPanelSkin) {
  static get instance(): TeamUpPanel {
    return single(TeamUpPanel);
  }

  /** The panel has no buttons, so a tap anywhere closes it. */
  protected override closeParts = ['panel'];
  private counter!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.counter = new RollingNumber(this.power, (power) => `${getLanguage(1003234 /* 战力 */)} ${power}`);
  }

  /**
   * `before` are the heroes before the steps, and `enough` is the power that was needed to win then. `woken` are
   * weapons. `receivers` are texts that tell who got materials that only one could get.
   */
  override show(
    before: HeroBefore[],
    steps: Partial<Record<TeamStep, number>>,
    woken: readonly number[] = [],
    enough = 0,
    receivers: readonly string[] = [],
  ): void {
    super.show();
    this.title.text = getLanguage(1009000 /* 全队提升 */);
    // A player who taps twice means the button below with the second tap, not the panel.
    this.holdTaps();
    const role = RoleData.instance;
    const risen = before.flatMap((hero): Risen[] => {
      const now = role.getHero(hero.id);
      return now ? [[hero, now]] : [];
    });
    const gain = risen.reduce((sum, [before, now]) => sum + now.fighting - before.fighting, 0);
    const rows = Math.ceil(risen.length / IN_ROW);
    const taken = kinds.filter(([kind]) => steps[kind]).map(([kind, name]) => `${getLanguage(name)}+${steps[kind]}`);
    this.steps.text = [...receivers, ...taken].join('  ');
    const above = STEPS_TOP + this.steps.textHeight + STEPS_GAP;
    this.weapons.y = above;
    this.wokenLb.y = above + WOKEN.height - 44;
    this.showWoken(woken);
    const isTold = this.showRoad(enough, gain);
    if (!isTold) this.showMark(gain);
    this.news.y = this.road.text ? ROAD_HEIGHT : 0;
    this.list.y = this.news.y + above + (woken.length ? WOKEN.height : 0);
    this.panel.height = this.list.y + rows * CELL.height + HEROES_FOOT;
    // Two rows of about the same length, so that no hero stands in a row alone.
    this.list.layout = tile({ rnum: rows, hgap: 10, vgap: 0 });
    this.list.dataProvider = risen;
    this.gain.text = `+${Math.floor(gain)}${isTold ? sparedFrom(enough) : ''}`;
    this.counter.show(role.power - gain);
    this.after(COUNTING_DELAY, () => this.counter.rollTo(role.power));
    // The panel closes by itself only after the player knows it, and only if no weapon has woken.
    if (!this.isNew() && !woken.length) this.after(SEEN_AFTER + READING_TIME * risen.length, () => this.hide());
  }

  /**
   * After a defeat, shows how much power is still missing. `before` is the power that was needed before the steps. The
   * needed power sinks when the hero who failed in that fight grows.
   */
  private showRoad(before: number, gain: number): boolean {
    const { enough, power, nowBattleVo } = RoleData.instance;
    const isTold = before > power - gain;
    const lacks = Math.ceil(enough - power);
    // If the foe has a weakness, more power alone doesn't win.
    const closed = getLanguage(nowBattleVo?.weakness ? CLOSED : WINS);
    const nearer = getLanguage(before > enough ? SPARED : LACKS, AutoUtil.getNumberStr1(lacks));
    this.road.text = !isTold ? '' : lacks > 0 ? nearer : closed;
    return isTold;
  }

  /** Celebrates a round number that the power has passed, or says how far the next one is. */
  private showMark(gain: number): void {
    const { power } = RoleData.instance;
    const { mark, isPassed } = markOf(power, gain);
    const [round, missing] = [mark, Math.ceil(mark - power)].map((n) => AutoUtil.getNumberStr1(n));
    // “战力突破{0}！” “再加{0}，战力突破{1}”
    this.road.text = isPassed ? getLanguage(1013364, round) : getLanguage(1013365, missing, round);
  }

  private isNew(): boolean {
    const key = TIMES_KEY + RoleData.instance.pid;
    const times = Number(platform.storage.get(key) ?? 0);
    if (times < TIMES_READ) platform.storage.set(key, String(times + 1));
    return times < TIMES_READ;
  }

  /** Shows the weapons themselves, each in its light. */
  private showWoken(ids: readonly number[]): void {
    const weapons = ids.slice(0, WOKEN.most).flatMap((id) => ShenBingDefinition.instance.find(id) ?? []);
    this.weapons.visible = this.wokenLb.visible = weapons.length > 0;
    for (let k = 0; k < WOKEN.most; k++) {
      const place = { x: 320 + WOKEN.apart * (k - (weapons.length - 1) / 2), y: WOKEN.middle, scale: WOKEN.scale };
      UIUtil.showMc(this.weapons, weapons[k] ? 'shenqiguang' : '', { ...place, name: `light${k}` });
      UIUtil.showMc(this.weapons, weapons[k]?.pic ?? '', { ...place, name: `weapon${k}` });
    }
    const names = weapons.map(({ name }) => name.replaceAll('[br]', '')).join('、');
    this.wokenLb.text = getLanguage(1013611 /* {0}醒了！ */, names);
  }
}
