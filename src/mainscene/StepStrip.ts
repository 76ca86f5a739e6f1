import { Guides } from '../config/guides';
import { isRaisedTogether } from '../config/together';
import { askFeatures } from '../core/feature';
import type { GrowthStep } from '../core/hooks';
import { HongDianData } from '../core/redDots/HongDianData';
import { getLanguage } from '../core/text/LanguageManager';
import { LoadManager } from '../core/ui/LoadManager';
import { Buttons } from '../core/ui/places';
import { lacquer } from '../core/ui/style';
import { TAP } from '../engine/component';
import { image, label } from '../engine/kit';
import { EquipData } from '../player/equip/EquipData';
import { OutlookData } from '../player/lineUp/OutlookData';
import { isBarred } from '../player/lineUp/riddles';
import { RoleData } from '../player/RoleData';
import { Answered } from '../widgets/Answered';
import { Advice, type Adviser, advisers, bestOf, closes, useOf, waysOf } from '../widgets/bestStep';
import { type Choice, ChoicePanel } from '../widgets/dialogs/ChoicePanel';
import { frameOf } from '../widgets/goods/itemCells';
import { follow } from '../widgets/visit';
import { eveningsUntil } from './evenings';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

/** Milliseconds after the last change until the strip looks for the next step, as changes come in bursts. */
const SETTLING_TIME = 200;

const picture = { x: 10, y: 6, width: 48, height: 48, touchEnabled: false };
const line = { x: 66, width: 146, fit: true, touchEnabled: false };

/** Its place beside the button to the boss, as long as the task has one of its own. */
export const STEP = { x: 410, y: 212 };

export const stepPart = lacquer(
  'stepGroup',
  { ...STEP, width: 226, height: 62, visible: false },
  image('stepFrame', picture),
  image('stepPic', picture),
  label('stepName', { look: 'body', size: 20, y: 6, ...line }),
  label('stepGain', { look: 'gain', size: 20, y: 30, ...line }),
);

const choiceOf = ({ says, pic, quality, advantage, gain = 0, way }: GrowthStep): Choice => ({
  name: says,
  pic,
  quality,
  use: advantage,
  gain,
  choose: () => follow(way),
});

/** The beasts come with a lesson: nobody is to raise a stranger. */
function isIntroduced({ at }: GrowthStep): boolean {
  const { waiting, begun } = GuideData.instance;
  return at !== Buttons.beasts || !waiting.has(Guides.beasts) || begun.has(Guides.beasts);
}

/**
 * What helps the line-up most now. A tap leads there, or lets the player choose among the ways that the same goods could go.
 */
export class StepStrip {
  /** There is something to say. */
  isThere = false;
  private step?: GrowthStep;
  /** The step, and others that would take the same goods. */
  private ways: GrowthStep[] = [];
  /** Who has advised it. */
  private adviser?: Adviser;
  /** What has been advised since the first one was asked, and by whom. */
  private advised = new Map<GrowthStep, Adviser>();
  private isAsking = false;
  /** Something has changed since the first adviser was asked. */
  private isOld = false;

  /** `gone` hears when what it advises is done, before it knows what comes next. */
  constructor(
    private screen: MainScenePanel,
    private gone: () => void,
  ) {
    const look = () => {
      screen.after(0, () => this.renew(), 'renew');
      screen.after(SETTLING_TIME, () => this.goOn(), look);
    };
    screen.watch(RoleData.instance, ['noteChange', 'lord_points', 'stardust', 'enough', 'autoFight'], look);
    screen.watch(EquipData.instance, ['noteChange'], look);
    screen.watch(HongDianData.instance, ['answers'], look);
    screen.stepGroup.touchChildren = false;
    screen.stepGroup.on(TAP, () => this.follow());
  }

  show(): void {
    this.renew();
    this.askAll();
  }

  private askAll(): void {
    this.isAsking = true;
    this.isOld = false;
    this.advised.clear();
    OutlookData.instance.lookAhead();
    this.ask(advisers());
  }

  /** All are asked before the first one is asked again: on a slow phone changes come faster than answers. */
  private goOn(): void {
    if (this.isAsking) this.isOld = true;
    else this.askAll();
  }

  /** What is done by now goes at once, and what is left of it says so; what comes next takes a moment. */
  private renew(): void {
    const { step, adviser, screen } = this;
    if (!step || !adviser) return;
    const left = adviser().find(({ says }) => says === step.says);
    if (left) screen.stepGain.text = useOf(left);
    else {
      screen.stepGroup.visible = false;
      this.gone();
    }
  }

  private follow(): void {
    if (!this.step) return;
    if (this.step.at) {
      Advice.instance.follow(this.step.at);
      Answered.instance.add(this.step.at);
    }
    if (this.ways.length) ChoicePanel.instance.show(getLanguage(1011656 /* 先给谁？ */), this.ways.map(choiceOf));
    else follow(this.step.way);
  }

  /**
   * Asks each adviser in a frame of its own: together they would make a slow phone stumble. A window that the player waits
   * for comes first.
   */
  private ask([next, ...others]: Adviser[]): void {
    const goOn = () => {
      if (LoadManager.instance.isLoading) this.screen.after(SETTLING_TIME, goOn, 'advice');
      else if (next) {
        for (const step of next()) this.advised.set(step, next);
        this.ask(others);
      } else this.answer();
    };
    this.screen.after(0, goOn, 'advice');
  }

  private answer(): void {
    // The chest and the tasks call for themselves, until a boss is too strong.
    const found = [...this.advised.keys()].filter((step) => isIntroduced(step) && (!step.isMeans || isBarred()));
    this.tell(bestOf(found), found);
    this.isAsking = false;
    if (this.isOld) this.askAll();
  }

  private tell(step: GrowthStep | undefined, all: GrowthStep[]): void {
    const { stepFrame, stepPic, stepName, stepGain } = this.screen;
    // What adds no power by itself has nothing to show here: only `Advice` leads there.
    const growth = step?.gain === undefined ? undefined : step;
    const { enough, power } = RoleData.instance;
    // Before a foe who is far too strong for it, gifts that wait, or another fight that can be won, are worth more than a little growth.
    const isEnough = !!growth && (!isBarred() || closes(growth, enough - power));
    const other = isEnough || !isBarred() ? undefined : (askFeatures('overlooked') ?? askFeatures('tries'));
    const next = other ?? growth;
    this.step = next;
    this.adviser = next && this.advised.get(next);
    this.ways = growth && next === growth ? waysOf(growth, all) : [];
    this.isThere = !!next && (isRaisedTogether() || !!next.isFirst);
    this.screen.showStrips();
    if (!RoleData.instance.autoFight)
      Advice.instance.tell(step, isBarred() ? eveningsUntil(enough - power) : undefined);
    if (!next) return;
    const { says, pic, quality } = next;
    stepFrame.source = quality ? frameOf(quality) : undefined;
    stepPic.source = pic;
    stepName.text = says;
    stepGain.text = useOf(next);
  }
}
