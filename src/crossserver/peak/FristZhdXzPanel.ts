/*
 * Runs the draft as a chain of timed scenes: the opening, the task of the step, the pool to choose
 * from, and the result of the step before. A change of pipeipdate1 or a new opening leads to
 * refresh, which picks the scene from the stage in FristZhdData. Taps collect ids in the shared
 * jinyongRole, and the confirm button sends them. Each scene starts the next through one named
 * timer, so a newer scene replaces a pending one. The countdown at the end also serves the line-up
 * panel.
 */
import type { MovieClip } from '../../core/anim/MovieClip';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { atBottom, atTop, HEADER, inMiddle, lacquer, SCREEN, screenBackdrop } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, row, scroller, tile } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, tween } from '../../engine/tween';
import { type HeroVo, newHero } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { FristZhdData } from './FristZhdData';
import { FristZhdEvent1 } from './FristZhdEvents';
import { FristZhdPic2, FristZhdPic3, FristZhdPic4, FristZhdPic5, PORTRAIT_SIZE } from './peakCells';
import { LINING_UP, steps } from './rules';

const ENOUGH = 100263 /* 已经选够了 */;
/** How many heroes fight for a side. */
const TEAM_SIZE = 5;
/** Milliseconds for which players see a banned hero before the stamp falls. */
const STAMP_DELAY = 1700;

/** The middle of the screen, where clips stand. */
const MIDDLE = { x: 320, y: 568 };
const FEET_Y = 824;
const centred = { left: 0, right: 0, align: 'center', fit: true } as const;
const pool = { centerX: 0, width: 522, height: 248, horizontal: false, vertical: false };
const tiles = tile({ cnum: 5, hgap: 18, vgap: 16 });
const five = { x: 89, itemRenderer: () => FristZhdPic3, layout: row({ hgap: 3 }) };
/** A ribbon with the task of a step. */
const order = <N extends string>(name: N, y: number, size: number) =>
  bundle(
    image({ source: 'kit_json.plaqueRed', centerX: 0, y, width: 460, height: 48 }),
    label(name, { look: 'body', size, ...centred, y: y + 23 - size * 0.62 }),
  );
const last = <L extends string, H extends string>(caption: L, heroes: H, y: number) =>
  bundle(
    label(caption, { look: 'body', x: 24, y: y + 32, width: 150, align: 'center', fit: true }),
    list(heroes, { x: 196, y, itemRenderer: () => FristZhdPic5, layout: row({ hgap: 2 }) }),
  );

/**
 * Several parts share a spot, and code shows one at a time: ownPool or rivalPool, sureBtn or
 * waiting, and the groups draft, lastStep and announced.
 */
const FristZhdXzPanelSkin = skin(
  'FristZhdXzPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('265bg1_jpg'),
  group('sides', { left: 0, right: 0, centerY: 0, height: SCREEN.height, touchEnabled: false }),
  atTop(
    label('rivalName', { look: 'body', ...centred, y: HEADER + 12 }),
    list('rivalTeam', { ...five, y: HEADER + 46 }),
  ),
  inMiddle(
    SCREEN.height,
    group(
      'draft',
      { left: 0, right: 0, y: 0, height: SCREEN.height },
      order('orderAbove', 254, 24),
      lacquer({ centerX: 0, y: 312, width: 576, height: 270 }),
      scroller('ownPool', { ...pool, y: 349 }, list('ownHeroes', { itemRenderer: () => FristZhdPic2, layout: tiles })),
      scroller(
        'rivalPool',
        { ...pool, y: 327 },
        list('rivalHeroes', { itemRenderer: () => FristZhdPic4, layout: tiles }),
      ),
      label('poolOwner', { look: 'body', x: 44, y: 590, textId: 1007933 /* 对手 */ }),
      button('sureBtn', { centerX: 0, y: 726, width: 220, height: 80, textId: 1007936 /* 确定 */ }),
      button('waiting', {
        centerX: 0,
        y: 726,
        width: 220,
        height: 80,
        enabled: false,
        textId: 1007935 /* 等待对手 */,
      }),
    ),
    group(
      'lastStep',
      { left: 0, right: 0, y: 0, height: SCREEN.height },
      lacquer(
        { centerX: 0, y: 318, width: 440, height: 236 },
        last('rivalCaption', 'rivalChoice', 18),
        last('ownCaption', 'ownChoice', 126),
      ),
    ),
    group('announced', { left: 0, right: 0, y: 0, height: SCREEN.height }, order('order', 430, 30)),
    label('time', { look: 'heading', size: 50, ...centred, y: 628 }),
  ),
  atBottom(
    274,
    label({ look: 'body', ...centred, y: 0, textId: 1007934 /* 我方出战 */ }),
    list('ownTeam', { ...five, y: 32 }),
  ),
);

/** Records of heroes of whom only the kind is known. */
const known = (kinds: readonly number[]): HeroVo[] => kinds.map((kind) => newHero(kind));

/** By turns the two players ban heroes of each other, and pick their own. */
export class FristZhdXzPanel extends skinned(UIPanel, FristZhdXzPanelSkin) {
  /**
   * Stops the running clock. Undefined when none was needed.
   */
  private stopTick?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.hear(FristZhdData.instance, ['pipeipdate1'], () => this.refresh());
    this.sureBtn.on(TAP, this.confirm, this);
    // The flag says whether a tap bans or picks: the player's own heroes are picked, those of the
    // rival are banned.
    this.ownHeroes.on(TAP, ({ target }: Touch) => this.choose(closest(target, FristZhdPic2)?.data, false));
    this.rivalHeroes.on(TAP, ({ target }: Touch) => this.choose(closest(target, FristZhdPic4)?.data, true));
  }

  override show(): void {
    super.show();
    this.refresh();
  }

  /** The present step of the draft. Undefined once all heroes are chosen. */
  private get step() {
    // Stages count from 1 and the array from 0, so stage 1 reads steps[0].
    return steps[FristZhdData.instance.dijilen - 1];
  }

  private refresh(): void {
    const peak = FristZhdData.instance;
    const { dijilen: stage, dijilen1: ownStage, isOwnTurn, fristBol: hasJustCome } = peak;
    // Choices belong to one step, so each refresh starts with an empty list. It is a new array,
    // which leaves any older reference as it was.
    peak.jinyongRole = [];
    // The player waits when the own stage is ahead of the common one while the draft still has a
    // step, for example with dijilen at 2 and dijilen1 at 3.
    const waits = stage < ownStage && !!this.step;
    if (isOwnTurn || (waits && hasJustCome)) {
      this.side('red', 'daiji1');
      this.side('blue', 'gongji1');
      this.clear();
      this.rivalName.text = `${getLanguage(1007933 /* 对手 */)}：${peak.difRole.name}`;
    }
    // Stage 1 has no earlier step to reveal, so it gets the opening scenes. After a confirmation
    // within the draft none of these branches applies, and just the buttons and the clock change.
    if (isOwnTurn && stage === 1) this.begin();
    else if (isOwnTurn) this.reveal();
    // Players who come back to the draft see its task again.
    else if (waits && hasJustCome) this.announce();
    this.sureBtn.visible = isOwnTurn;
    this.waiting.visible = !isOwnTurn;
    // Otherwise the teams stay as they are until seat fills them, so that new picks don't appear
    // in the rows before they have flown there.
    if (hasJustCome) this.fillTeams();
    // The flag was copied above and is used up here. Later refreshes count as a continuation, not
    // as an arrival.
    peak.fristBol = false;
    this.runClock();
  }

  private clear(): void {
    for (const part of [this.draft, this.lastStep, this.announced]) part.visible = false;
  }

  /** Runs the next scene of the draft later, in place of any scene that still waits. */
  private next(ms: number, run: () => void): void {
    // The shared timer name is what makes the scenes exclusive. A timer that must run beside them
    // needs a name of its own.
    this.after(ms, run, 'step');
  }

  /** Plays an animation on one half of the ground. The red half is for bans, and the blue half for picks. */
  private side(name: 'red' | 'blue', animation: string): void {
    const clip = UIUtil.showMc(this.sides, name === 'red' ? 'hongfang' : 'lanfang', MIDDLE);
    clip?.gotoAndPlay(animation);
  }
  /** Plays the animation with this number on the half for bans or picks. */
  private act(bans: boolean, nth: 2 | 3 | 4): void {
    // For example, act(true, 4) plays daiji4 on the red half, and act(false, 2) plays gongji2 on
    // the blue half.
    this.side(bans ? 'red' : 'blue', `${bans ? 'daiji' : 'gongji'}${nth}`);
  }

  private begin(): void {
    // The scenes follow at fixed times: a first clip at once, the two players after 1000 ms, the
    // clip between them after 2200 ms, and the first task after 3400 ms.
    this.showPlayers(false);
    void UIUtil.showMcOnce(this.grpMid, 'zhandou', MIDDLE.x, MIDDLE.y - 20);
    this.next(1000, () => {
      this.showPlayers(true);
      this.next(1200, () => {
        void UIUtil.showMcOnce(this.grpMid, 'vsmc', MIDDLE.x, MIDDLE.y - 40);
        this.next(1200, () => this.announce());
      });
    });
  }

  private showPlayers(areThere: boolean): void {
    const { pictureId } = FristZhdData.instance.difRole;
    const stand = (name: string, picture: number, x: number): MovieClip | undefined =>
      UIUtil.showMc(this.grpMid, areThere ? getMovieClipStr(picture) : '', {
        name,
        x,
        y: FEET_Y,
        scale: 1.1,
        index: 0,
        animation: 'dianji',
      });
    stand('own', RoleData.instance.pictureId, 100);
    const rival = stand('rival', pictureId, 540);
    // Mirrors the rival. Taking the absolute value first keeps the result at -1.1 even if the clip
    // was mirrored before, where a plain sign change would turn it back.
    if (rival) rival.scale.x = -Math.abs(rival.scale.x);
  }

  /** Shows whom both players have banned or picked in the last step. */
  private reveal(): void {
    const { dijilen: stage, difRole: rival, stageHeros } = FristZhdData.instance;
    // The step that has just ended is one before the present: at stage 3 it is the second step, at
    // index 1. Stage 1 would give a negative index, and refresh sends it to begin instead.
    const { bans } = steps[stage - 2];
    this.draft.visible = false;
    this.act(bans, 4);
    this.rivalCaption.text = getLanguage(bans ? 1007932 /* 对手被禁 */ : 1007941 /* 对手出战 */);
    this.ownCaption.text = getLanguage(bans ? 1007931 /* 我方被禁 */ : 1007940 /* 我方出战 */);
    // Both stageHeros lists are read as kinds of heroes, unlike the player's own battleHeros,
    // which holds ids.
    this.rivalChoice.dataProvider = known(rival.stageHeros);
    this.ownChoice.dataProvider = known(stageHeros);
    // This timer has its own name because it overlaps the scenes below, which would otherwise
    // replace it.
    if (bans) this.after(STAMP_DELAY, () => this.stamp(), 'stamps');
    this.next(1200, () => {
      this.lastStep.visible = true;
      this.side('red', 'daiji1');
      this.side('blue', 'gongji1');
      this.next(1200, () => {
        // Only picks fly to the teams. Banned heroes stay where they are and get the stamp.
        if (!bans) this.fly();
        this.next(800, () => this.seat());
      });
    });
  }

  private stamp(): void {
    for (const heroes of [this.rivalChoice, this.ownChoice])
      for (const cell of heroes.cellsOf(FristZhdPic5)) cell.stamp();
  }

  /** Moves the picked heroes to the middle of the rows, where they then take their places. */
  private fly(): void {
    for (const [from, to] of [
      [this.rivalChoice, this.rivalTeam],
      [this.ownChoice, this.ownTeam],
    ]) {
      // The target is the middle of the row less half a portrait, converted to stage coordinates
      // because the flying copies are children of the stage.
      const { x, y } = Stage.instance.toLocal({ x: (to.width - PORTRAIT_SIZE) / 2, y: 0 }, to);
      from.cellsOf(FristZhdPic5).forEach((cell, k) => {
        const flying = Stage.instance.addChild(new FristZhdPic5());
        flying.data = cell.data;
        flying.position.copyFrom(Stage.instance.toLocal({ x: 0, y: 0 }, cell));
        // Each copy takes 50 ms longer than the one before. Even a fifth would land after 200 +
        // 520 = 720 ms, before seat fills the rows at 800 ms. The copies are on the stage, not in
        // this panel, so each has to remove itself.
        tween<FristZhdPic5>(flying)
          .wait(200)
          .to({ x, y }, 320 + 50 * k, ease.quadOut)
          .call(() => flying.destroy());
      });
    }
  }

  private seat(): void {
    this.fillTeams();
    const peak = FristZhdData.instance;
    this.next(1000, () => {
      // The stage is read when the timer fires, not when it is set. At LINING_UP there is no
      // further task, and raising pipeipdate2 tells its listeners to go on with the line-up.
      if (peak.dijilen === LINING_UP) peak.pipeipdate2++;
      else this.announce();
    });
  }

  private fillTeams(): void {
    const { difRole, battleHeros } = FristZhdData.instance;
    // A row has TEAM_SIZE seats even when fewer heroes are chosen. With two heroes, seats 3 to 5
    // keep their number and get no hero.
    const seats = (heroes: (HeroVo | undefined)[]) =>
      Array.from({ length: TEAM_SIZE }, (_, k) => ({ idx: k + 1, vo: heroes[k] }));
    this.rivalTeam.dataProvider = seats(known(difRole.battleHeros));
    // The player's own team is stored as ids and looked up, while for the rival only kinds are
    // known, so bare records stand in.
    this.ownTeam.dataProvider = seats(battleHeros.map((id) => RoleData.instance.getHero(id)));
  }

  private announce(): void {
    const { step } = this;
    // After the last step there is nothing to announce, and the screen stays as it is.
    if (!step) return;
    this.showPlayers(false);
    this.clear();
    this.announced.visible = true;
    // “禁用对手{0}名英雄” “选出{0}名英雄出战”
    this.order.text = this.orderAbove.text = getLanguage(step.bans ? 1007922 : 1007923, step.count);
    this.next(2000, () => this.openPool(step.bans));
  }

  private openPool(bans: boolean): void {
    this.announced.visible = false;
    this.rivalPool.visible = this.poolOwner.visible = bans;
    this.ownPool.visible = !bans;
    // The pool is filled while the draft group is still hidden. It appears 1200 ms later, together
    // with the third animation.
    this.fillPool(bans);
    this.act(bans, 2);
    this.next(1200, () => {
      this.draft.visible = true;
      this.act(bans, 3);
    });
  }

  private fillPool(bans: boolean): void {
    const { difRole: rival, heros, sort, sort1: sortRivals } = FristZhdData.instance;
    // known returns a fresh array that can be sorted in place. The player's own list is shared, so
    // the line below sorts a copy.
    if (bans) this.rivalHeroes.dataProvider = known(rival.heros).sort(sortRivals);
    else this.ownHeroes.dataProvider = heros.toSorted(sort);
  }

  private choose(hero: HeroVo | undefined, bans: boolean): void {
    const { jinyongRole: chosen, difRole: rival, battleHeros, foriHeros, isOwnTurn } = FristZhdData.instance;
    if (!hero || !isOwnTurn || !this.step) return;
    // Rivals' heroes are told apart by kind and the player's own by id. The lists compared below
    // and the request use the same numbers.
    const id = bans ? hero.heroId : hero.id;
    const gone = bans ? [...rival.battleHeros, ...rival.foriHeros] : [...battleHeros, ...foriHeros];
    // Heroes who are already in a team or banned can't be chosen any more.
    if (gone.includes(id)) return;
    const at = chosen.indexOf(id);
    // A second tap takes the hero back. If the step asks for one hero, tapping A, A, A, B gives
    // [A], [], [A], and then a message with A still chosen. The array is the shared one, so
    // confirm sees each change.
    if (at >= 0) chosen.splice(at, 1);
    else if (chosen.length < this.step.count) chosen.push(id);
    else ErrorCode.addCode(ENOUGH);
    this.fillPool(bans);
  }

  private confirm(): void {
    const { jinyongRole: chosen } = FristZhdData.instance;
    if (!this.step || chosen.length < this.step.count) ErrorCode.addCode(Codes.fewChosen);
    else MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdEvent1({ num: [...chosen] }));
  }

  private runClock(): void {
    this.stopTick?.();
    this.stopTick = countStep(this, this.time);
  }
}

/** Shows the seconds that are left in the present stage. Returns a function that stops the clock. */
export function countStep(panel: UIPanel, time: { text: unknown }): (() => void) | undefined {
  const peak = FristZhdData.instance;
  const show = () => {
    time.text = getLanguage(1007937 /* {0}秒 */, peak.pptime1);
  };
  show();
  // When the time is already up, the label is written once and no clock starts. Callers must
  // therefore expect undefined.
  if (peak.pptime1 <= 0) return undefined;
  // The clock only displays pptime1 and doesn't count it down. It stops itself after showing zero.
  const stop = panel.tick(() => {
    show();
    if (!peak.pptime1) stop();
  });
  return stop;
}
