/*
 * Announces newly opened functions one at a time in a popup, then leads the player to the one
 * shown. Functions wait in two lists of `GuideData`: `show` takes one off the list for its kind,
 * and leaving the popup either starts the function's lesson or schedules the next announcement.
 * The flag `fristBol`, also kept there, decides whether a guided announcement counts down and is
 * reported, and each popup that appears clears it.
 */
import { FunDefinition, FunVo } from '../../config/tables/FunDefinition';
import { MovieClip } from '../../core/anim/MovieClip';
import { CORE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { ribbonTitle, SCREEN, well } from '../../core/ui/style';
import { clock } from '../../engine/clock';
import { TOUCH_BEGIN } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { visit } from '../../widgets/visit';
import { GuideData } from './GuideData';
import { GuideEvent } from './GuideEvents';
import { GuideDefinition, type GuideVo } from './tables';

const LIGHT = 'xingongn';
/** How many of the next functions have their pictures loaded early. */
const PREPARED_COUNT = 4;
/**
 * Middle of both the icon and the light behind it. With an icon of 280 the sign's corner is at
 * 180, 416.
 */
const MEDAL = { x: 320, y: 556 };
/** Size of an icon, with the space around it. */
const ICON_SIZE = 280;

/**
 * `cdGround` and `hintLb` overlap, at 826 and 832, so `show` and `count` keep just one of them
 * visible.
 */
const FunOpenPanelSkin = skin(
  'FunOpenPanelSkin',
  SCREEN,
  cover('bg1'),
  group(
    'medal',
    { left: 0, right: 0, centerY: -56, height: 1136 },
    image('sign', {
      x: MEDAL.x - ICON_SIZE / 2,
      y: MEDAL.y - ICON_SIZE / 2,
      width: ICON_SIZE,
      height: ICON_SIZE,
    }),
    ribbonTitle('headline', { x: 110, y: 314, width: 420 }),
    label('nameLb', { look: 'title', size: 56, x: 20, y: 690, width: 600, align: 'center', fit: true }),
    label('opened', { look: 'heading', size: 24, x: 20, y: 772, width: 600, align: 'center', fit: true }),
    well(
      'cdGround',
      { x: 290, y: 826, width: 60, height: 44 },
      label('cdLb', { look: 'gain', size: 24, width: 60, y: 4, align: 'center' }),
    ),
    label('hintLb', { look: 'note', textId: 1000160 /* 点击空白处关闭 */, x: 20, y: 832, width: 600, align: 'center' }),
  ),
);

/** Kinds of openings: `TOLD` is only announced, and `GUIDED` also has a group of steps. */
export const TOLD = 1;
export const GUIDED = 2;
/** Seconds until the popup closes by itself. */
const CLOSES_AFTER = 5;
/** Milliseconds between two announcements. */
const NEWS_PAUSE = 600;

/** Announces a function that the new level or stage has opened, and leads there. */
export class FunOpenPanel extends skinned(Dialog, FunOpenPanelSkin) {
  static get instance(): FunOpenPanel {
    return single(FunOpenPanel);
  }

  override readonly isQuestion = true;
  private type: typeof TOLD | typeof GUIDED = TOLD;
  private fun?: FunVo;
  /** The first step of the group that belongs to the function. */
  private guide?: GuideVo;
  private light!: MovieClip;

  constructor() {
    super();
    BindUtil.bindSetter(() => this.show(GUIDED), GuideData.instance, 'openupdate');
  }

  /** Loads the pictures of the functions that open next. */
  expect(): void {
    const closed = FunDefinition.instance.getAll().filter(({ id }) => !isOpen(id));
    if (closed.length) MovieClip.loadLater(LIGHT);
    const stageOf = ({ id }: FunVo) => FunVo.getFunValue(id);
    // `filter` has made a new array, so sorting in place leaves the table's order alone. Values 7,
    // 3, 9, 5 and 4 give 3, 4, 5 and 7.
    const next = closed.sort((a, b) => stageOf(a) - stageOf(b)).slice(0, PREPARED_COUNT);
    void resources.load(
      next.map(({ pic }) => signOf(pic)),
      'soon',
    );
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.headline.text = getLanguage(1000173 /* 新功能开启 */);
    this.light = new MovieClip(LIGHT);
    this.light.position.copyFrom(MEDAL);
    this.medal.addChildAt(this.light, 0);
    this.on(TOUCH_BEGIN, this.leave, this);
  }

  override show(type = this.type): void {
    const guide = GuideData.instance;
    this.type = type;
    // `shift` takes the function off its list, so it isn't announced again unless it is put back.
    // An empty list gives undefined, which closes the popup.
    this.fun = (type === TOLD ? guide.funList1 : guide.funList).shift();
    this.guide = type === GUIDED && this.fun ? GuideDefinition.instance.getVo(this.fun.id) : undefined;
    if (!this.fun) {
      this.hide();
      return;
    }
    // A guided function without steps, or whose lesson is done, is passed over. With A done and B
    // not, the first call drops A and the inner call shows B. The flag is set so that B still
    // counts down.
    if (type === GUIDED && (!this.guide || this.guide.state)) {
      guide.fristBol = true;
      if (guide.funList.length) this.show(GUIDED);
      return;
    }
    super.show();
    this.cdGround.visible = false;
    this.hintLb.visible = true;
    // The flag has to be read before it is cleared below, and `count` has to follow the two lines
    // above, which reset what it changes.
    if (this.guide && guide.fristBol) this.count(this.guide);
    guide.fristBol = false;
    RoleData.instance.autoFight = false;
    this.present(this.fun);
  }

  override pressBack(): void {
    this.leave();
  }

  private present({ pic, name }: FunVo): void {
    this.sign.source = pic && signOf(pic);
    this.expect();
    this.nameLb.text = name;
    this.opened.text = name + getLanguage(1000172 /* 已开启 */);
    this.light.gotoAndPlay('daiji', 0, 1);
  }

  /** Tells the server that the function's lesson begins, and begins it soon. */
  private count({ group, step }: GuideVo): void {
    MvcEventDispatcher.dispatch(CORE, new GuideEvent({ id: group, step }));
    // The label shows 5 at once, then 4, 3, 2, 1 and 0, and the popup leaves at 0.
    let left = CLOSES_AFTER;
    this.cdLb.text = left;
    this.cdGround.visible = true;
    this.hintLb.visible = false;
    this.tick(() => {
      this.cdLb.text = --left;
      if (left <= 0) this.leave();
    });
  }

  /** Leads to the function, and begins its lesson or the next announcement. */
  private leave(): void {
    const { fun, guide } = this;
    this.hide();
    // With a lesson, its own target counts even if it is empty; the function's target is used only
    // without a lesson.
    const way = guide ? guide.guide : fun?.guide;
    if (way) visit(way);
    if (guide) GuideData.instance.isGuideStart(guide.group, 1, Lesson.begins);
    else this.tellNext();
  }
  private tellNext(): void {
    const { funList, funList1 } = GuideData.instance;
    // Plain announcements go first, since a guided one starts a lesson instead of calling this
    // method again. Both kinds are nonzero, so `!next` means that both lists are empty.
    const next = funList1.length ? TOLD : funList.length ? GUIDED : undefined;
    if (!next) return;
    GuideData.instance.fristBol = true;
    clock.after(NEWS_PAUSE, () => this.show(next));
  }
}

const signOf = (pic: string): string => `tipBtn_json.${pic}`;
