/*
 * Shows one city of the campaign at a time, and lets the player turn to others, open chests and
 * start the next fight. `GuaJiXQData.anNiu` chooses the city. `showPanel` and `turn` set it and
 * then call `refresh`, which also runs whenever chests or city rewards change. From there
 * `showCity` loads `city`, on which the progress, the stages and the arrows depend. The parts for
 * stages and marks are fixed slots that each city fills anew, and the bubbles for chests are made
 * on demand and reused.
 */
import { TargetData } from '../../activity/targets/TargetData';
import { WarData } from '../../battle/WarData';
import { Guides } from '../../config/guides';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR, UI_ID_COUNTRYALL, UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { backButton, lacquer, leftButton, rightButton, SCREEN } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image, label, progressBar } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel, LOW_LEVEL } from '../../widgets/dialogs/GetFromPanel';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { Module } from '../../widgets/Module';
import { GgzjRwPanel } from '../../widgets/modes/GgzjRwPanel';
import { onSwipe } from '../../widgets/modes/onSwipe';
import { visit } from '../../widgets/visit';
import { CityRewards, rewardParts } from './CityRewards';
import { isLarge, placesOf } from './cityPaths';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQDrawEvent, GuaJiXQEvent } from './GuaJiXQEvents';
import { GuaJiXQRender } from './GuaJiXQRender';
import { STAGES } from './rules';
import { BattleDefinition, type BattleVo } from './tables';

/**
 * The bar starts at x = 32 and so ends at 608. Beside a chest it is 88 shorter and ends at 520,
 * left of the chest at 546.
 */
const BAR_WIDTH = 576;
const CHEST_SIZE = 88;
/** Milliseconds between two stages that light up. */
const STAGE_DELAY = 60;
/** Ids of stages are lower than this. */
const ID_LIMIT = 2000;
/** Upper and lower edge of the area in which players swipe from city to city. */
const SWIPED = [150, 720] as const;
/** Sizes of large and small stages, for which their places were made. The figure stands in their middle. */
const LARGE_SIZE = 26;
const SMALL_SIZE = 12;
/** Pixels by which the map is below the middle of the screen, because figures at its upper edge need room. */
const MAP_SHIFT = 30;
/** The button to the fight has to stay below the stage's name. */
const BELOW_HEADER = 198 - MAP_SHIFT;

/**
 * `bg` and `grpMid` share the same `centerY`, because the places of the stages belong to the
 * picture. Shifting just one of them would move the stages off the painted way.
 */
const GuaJiXQModuleSkin = skin(
  'GuaJiXQModuleSkin',
  SCREEN,
  image('bg', { centerY: MAP_SHIFT }),
  group(
    'grpTop',
    { left: 0, right: 0, top: 64 },
    lacquer({ y: 44, height: 88 }),
    label('nameLb', { look: 'heading', size: 26, x: 32, y: 52, width: 250, fit: true }),
    label('idxLb', { look: 'note', y: 56, width: 240, align: 'right', fit: true }),
    progressBar('bar', { x: 32, y: 90, height: 30 }),
    group('chest', { x: 546, y: 44, width: CHEST_SIZE, height: CHEST_SIZE, touchEnabled: false }),
  ),
  // The figure stands in front of these parts.
  group(
    'grpMid',
    { left: 0, right: 0, centerY: MAP_SHIFT, height: 1136 },
    each('img', STAGES, () => image({ touchEnabled: false })),
    each('zhan', 8, () => image({ source: '257_json.taken', visible: false, touchEnabled: false })),
    image('here', { source: '257_json.here', touchEnabled: false }),
    image('call', { source: '257_json.fight' }),
    leftButton('leftBtn', { x: 4, y: 420, width: 48, height: 60 }),
    rightButton('rightBtn', { x: 588, y: 420, width: 48, height: 60 }),
  ),
  rewardParts,
  backButton('backBtn'),
  button('btn', { kind: 'second', x: 436, bottom: 138, width: 192 }),
);

/** The way through a city. It shows where the player is, and which chests are claimed or still there. */
export class GuaJiXQModule extends skinned(Module, GuaJiXQModuleSkin) {
  override title = 'wz_json.02' /* 历练 */;
  /**
   * The stages of the city on show. `showCity` sets them, so `lightUp` and `leadsOn` can't be used
   * before it has run.
   */
  private city!: BattleVo[];
  /**
   * Grows to the largest number of chests shown at once. Bubbles that a city doesn't need are
   * taken off the map but stay here.
   */
  private bubbles: GuaJiXQRender[] = [];
  private avatar?: MovieClip;
  private rewards!: CityRewards;
  /** The player's stage at the last look. */
  private seen = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.topUi.replaceBack(this.backBtn);
    // `CityRewards` adds listeners to parts of this map, so it can be made only after
    // `super.childrenCreated()`. It also has to exist before the first `refresh`.
    this.rewards = new CityRewards(this);
    this.btn.text = getLanguage(1002525 /* 天下地图 */);
    UIUtil.showMc(this.chest, 'smallBox', { x: CHEST_SIZE / 2, y: CHEST_SIZE / 2, scale: 1.1 });
    this.watch(GuaJiXQData.instance, ['update'], this.refresh);
    this.watch(TargetData.instance, ['update'], this.refresh);
    // A swipe to the left leads back.
    onSwipe(this, SWIPED, (by) => this.turn(-by as 1 | -1));
    this.call.on(TAP, () => this.fight());
    this.leftBtn.on(TAP, () => this.turn(-1));
    this.rightBtn.on(TAP, () => this.turn(1));
    this.backBtn.on(TAP, () => UIManager.instance.hideUI(UI_ID_GUAJIXIANGQ));
    this.btn.on(TAP, () => visit(`1,${UI_ID_COUNTRYALL},0`));
  }

  override showPanel(): void {
    const map = GuaJiXQData.instance;
    // Opens at the player's own stage, unless a city was chosen on the map of the world. That
    // choice counts for one opening, so the flag is cleared right after.
    if (!map.bol) map.anNiu = RoleData.instance.dungeonId;
    map.bol = false;
    // The reply comes later and redraws the map through `update`. Until then, `refresh` below
    // works with the chests known so far.
    MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQEvent());
    for (const lesson of Guides.cityRewards) tellFeatures('guideStep', lesson, 1, Lesson.ends);
    this.refresh();
    // Has to follow `refresh`, which loads the city and sets the pictures that light up here.
    this.lightUp();
  }

  private refresh(): void {
    // Comes first because it decides whether `chest` is visible, and `showProgress` takes the
    // width of the bar from that.
    this.rewards.show();
    this.showCity();
  }

  /** Lights up the stages that were won since the last look, one after the other. */
  private lightUp(): void {
    const { dungeonId } = RoleData.instance;
    // Picks stages from the last look up to, but not including, the present one. If the player
    // went from 11 to 14, then 11, 12 and 13 light up after 0, 60 and 120 milliseconds. On the
    // first look `seen` is 0, so all stages won in this city light up.
    const news = this.city.flatMap(({ id }, k) => (id >= this.seen && id < dungeonId ? [this[`img${k}`]] : []));
    this.seen = dungeonId;
    for (const [k, node] of news.entries()) {
      // Tweens of an earlier look may still be running, and would change the same `alpha`.
      stopTweens(node);
      node.alpha = 0;
      tween(node)
        .wait(k * STAGE_DELAY)
        .to({ alpha: 1 }, STAGE_DELAY);
    }
  }

  /** Whether the player has reached the next city. */
  private get leadsOn(): boolean {
    // Compares with the last stage of the city: if that is 30, the way leads on from 31. A city
    // with fewer stages than `step` has none at this index. `ID_LIMIT` then stands in, which no
    // stage exceeds, so the way ends there.
    return RoleData.instance.dungeonId > (this.city[this.step - 1]?.id ?? ID_LIMIT);
  }
  /**
   * The number of stages in the first city, used as the distance from one city to the next.
   */
  private get step(): number {
    return BattleDefinition.instance.getNowList(1).length;
  }

  /** Turns to another city that the player has reached. */
  private turn(by: 1 | -1): void {
    const map = GuaJiXQData.instance;
    if (by > 0 && !this.leadsOn) return;
    // Keeps the stage between 1 and 1999. With cities of 10 stages, turning back from stage 5
    // gives -5, which becomes 1, so the map stays in the first city.
    map.anNiu = Math.min(ID_LIMIT - 1, Math.max(1, map.anNiu + by * this.step));
    this.refresh();
  }

  private showCity(): void {
    const map = GuaJiXQData.instance;
    const role = RoleData.instance;
    const table = BattleDefinition.instance;
    const page = table.getVo(map.anNiu);
    // Leaves the city drawn before on the screen if the table doesn't have the stage.
    if (!page) return;
    this.city = table.getNowList(page.city_id);
    this.nameLb.text = page.name;
    this.bg.source = `257bg${page.map}_jpg`;
    this.leftBtn.visible = this.city[0].id > 1;
    this.rightBtn.visible = this.leadsOn;
    // The title names the city on show, but this text and the bar tell where the player is, even
    // while another city is open.
    const current = table.getVo(role.dungeonId);
    this.idxLb.text = current ? `${current.name} ${current.subtitle}` : '';
    const ownStages = table.getNowList(current?.city_id ?? 0);
    // Adding 1 counts the present stage as reached, so the third stage gives 3. A stage that isn't
    // found gives 0.
    this.showProgress(ownStages.findIndex(({ id }) => id === role.dungeonId) + 1);
    // -1 if the campaign is done or the player is in another city. `places` then has no entry, and
    // `showAvatar` hides the figure.
    const at = role.isMaxDungeonId ? -1 : this.city.findIndex(({ id }) => id === role.dungeonId);
    const places = placesOf(page.map);
    // Chests are drawn over the figure, because the last one earned stands beside it.
    this.showAvatar(places[at], isLarge(at) ? LARGE_SIZE : SMALL_SIZE);
    this.showNodes(places);
  }

  private showProgress(at: number): void {
    const { length } = this.city;
    const reached = RoleData.instance.isMaxDungeonId ? length : at;
    assign(this.bar, { maximum: length, value: reached, text: `${reached}/${length}` });
    // A chest that can be claimed stands beside the bar.
    this.bar.width = this.chest.visible ? BAR_WIDTH - CHEST_SIZE : BAR_WIDTH;
    // Lines up the right end of the text with that of the bar, so the bar's width must be set
    // before. This gives x = 280 beside a chest, and 368 without one.
    this.idxLb.x = this.bar.x + this.bar.width - this.idxLb.width;
  }

  private showNodes(places: ReturnType<typeof placesOf>): void {
    const map = GuaJiXQData.instance;
    const chests = map.getArr(this.city[0].city_id);
    // Clears the marks and bubbles of the last drawing. The loop below turns on just those it
    // needs, so others would remain from another city.
    for (let k = 0; k < 8; k++) this[`zhan${k}`].visible = false;
    for (const bubble of this.bubbles) bubble.removeFromParent();
    let [taken, used] = [0, 0];
    for (let k = 0; k < STAGES; k++) {
      const node = this[`img${k}`];
      const stage = this.city[k];
      node.visible = !!stage;
      if (!stage) continue;
      const [x, y] = places[k];
      const isPassed = map.isPassed(stage.id);
      const size = isLarge(k) ? LARGE_SIZE : SMALL_SIZE;
      // Gives 5 for a large stage that is passed and 6 for one that isn't, and 7 and 8 for small
      // ones.
      node.source = `257_json.257_${(isLarge(k) ? 5 : 7) + (isPassed ? 0 : 1)}`;
      // A stage's picture is larger than its place, and stands in its middle.
      node.position.set(x + (size - node.width) / 2, y + (size - node.height) / 2);
      // A passed stage offers its chest only while it can be claimed. Later stages show theirs in
      // advance, and the player's own stage shows none, because the figure stands there.
      const isOffered = isPassed ? map.isClaimable(stage.id) : stage.id !== RoleData.instance.dungeonId;
      // At a scale of 0.6 a bubble is 54 by 60, so it reaches from x - 13 to x + 41 and ends 2
      // pixels above the stage. Passed large stages without a bubble get a mark instead, except
      // the first stage, and no more than the 8 that exist.
      if (chests.includes(stage.id) && isOffered) this.showBubble(used++, stage, x - 13, y - 62);
      else if (isPassed && isLarge(k) && k && taken < 8) {
        assign(this[`zhan${taken}`], { visible: true, x: x - 7, y: y - 62 });
        taken++;
      }
    }
    // Adding parts again moves them to the front, so that bubbles and the figure, added before,
    // can't cover these buttons.
    this.grpMid.addChild(this.call, this.leftBtn, this.rightBtn);
  }

  private showBubble(index: number, stage: BattleVo, x: number, y: number): void {
    this.bubbles[index] ??= this.makeBubble();
    const bubble = this.grpMid.addChild(this.bubbles[index]);
    bubble.data = stage;
    bubble.position.set(x, y);
  }
  private makeBubble(): GuaJiXQRender {
    const bubble = new GuaJiXQRender();
    bubble.scale.set(0.6);
    // Reads the stage on the tap, not when the bubble is made, because a reused bubble gets
    // another stage later.
    bubble.on(TAP, () => this.openChest(bubble.data));
    return bubble;
  }

  private showAvatar(place: readonly [number, number] | undefined, size: number): void {
    this.here.visible = this.call.visible = !!place;
    const figure = getMovieClipStr(RoleData.instance.pictureId);
    // A new clip is made only when the player's picture has changed, or on the first call. Its
    // listener goes with it, so the new clip needs its own.
    if (this.avatar?.res !== figure) {
      this.avatar?.destroy();
      this.avatar = new MovieClip(figure);
      this.avatar.scale.set(0.7);
      this.avatar.touchEnabled = true;
      this.avatar.on(TAP, () => this.fight());
    }
    // Taken off and added again below, so that the figure stands in front of the stages. Without a
    // place it stays off the map.
    this.avatar.removeFromParent();
    if (!place) return;
    // Turns the corner of a stage into its middle: a large one at (100, 300) gives (113, 313).
    const [x, y] = place.map((start) => start + size / 2);
    this.here.position.set(x - this.here.width / 2, y - this.here.height / 2);
    this.avatar.position.set(x, y);
    // The button is right of the figure, or left of it from x = 540 on, near the edge. Its height
    // is limited too: y = 313 gives 205, but y = 200 would give 92 and is held at 168.
    this.call.position.set(x + (x < 540 ? 26 : -84), Math.max(y - 108, BELOW_HEADER));
    this.grpMid.addChild(this.avatar);
  }

  /** Claims a chest. If it isn't earned yet, shows what is in it. */
  private openChest({ id, gk_reward }: BattleVo): void {
    if (GuaJiXQData.instance.isClaimable(id))
      MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQDrawEvent({ id }));
    else GgzjRwPanel.instance.show(gk_reward, getLanguage(1002530 /* 宝箱奖励 */));
  }

  /**
   * A stage without data asks for level 0, so it lets the player through. One whose level is too
   * low is shown where to get `lord_exp` instead of entering the fight.
   */
  private fight(): void {
    const { isMaxDungeonId, level, nowBattleVo } = RoleData.instance;
    if (isMaxDungeonId) ErrorCode.addCode(Codes.campaignDone);
    else if (level >= (nowBattleVo?.player_level ?? 0)) {
      // Set before the scene changes, so that the kind of war is known when the scene opens.
      WarData.instance.warType = WarType.TYPE1;
      SceneManager.instance.showScene(SCENE_ID_WAR);
    } else {
      const { guide, name } = GoodsDefinition.instance.getVo('lord_exp');
      GetFromPanel.instance.show(guide, name, LOW_LEVEL);
    }
  }
}
