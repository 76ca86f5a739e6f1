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

/** Milliseconds after a change until the strip looks for the next step. Changes often come together. */
const SETTLING_TIME = 200;

const picture = { x: 10, y: 6, width: 48, height: 48, touchEnabled: false };
const line = { x: 66, width: 146, fit: true, touchEnabled: false };

export const stepPart = lacquer(
  'stepGroup',
  { x: 410, y: 212, width: 226, height: 62, visible: false },
  image('stepFrame', picture),
  image('stepPic', picture),
  label('stepName', { look: 'body', size: 20, y: 6, ...line }),
  label('stepGain', { look: 'gain', size: 20, y: 30, ...line }),
);

const choiceOf = ({ says, pic, quality, card, gain = 0, way }: GrowthStep): Choice => ({
  name: says,
  pic,
  quality,
  ...card?.(),
  gain,
  choose: () => follow(way),
});

/**
 * Whether the player knows what the step raises. A lesson introduces the beasts, and no advice to raise them comes
 * before that lesson.
 */
function isIntroduced({ at }: GrowthStep): boolean {
  const { waiting, begun } = GuideData.instance;
  return at !== Buttons.beasts || !waiting.has(Guides.beasts) || begun.has(Guides.beasts);
}

/**
 * The step that helps the line-up most now. A tap leads there. If the same goods could also be used for other steps,
 * the player can choose.
 */
export class StepStrip {
  private step?: GrowthStep;
  /** The step, and other steps that need the same goods. */
  private ways: GrowthStep[] = [];
  /** The adviser who has found the step. */
  private adviser?: Adviser;
  /** All steps that were found since the first adviser was asked, and who has found each. */
  private advised = new Map<GrowthStep, Adviser>();
  private isAsking = false;
  /** Whether something has changed since the first adviser was asked. */
  private isOld = false;

  /** `gone` is called when the step is done and the next one isn't known yet. */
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

  /**
   * Waits until all advisers have answered before it asks again, because on a slow phone changes come faster than
   * answers.
   */
  private goOn(): void {
    if (this.isAsking) this.isOld = true;
    else this.askAll();
  }

  /** Removes a step that is done at once, or updates what is left of it. The next step takes a moment. */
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
    const { asks, way } = this.step;
    if (asks && this.ways.length) ChoicePanel.instance.show(getLanguage(asks), this.ways.map(choiceOf));
    else follow(way);
  }

  /**
   * Asks each adviser in its own frame, because all together would stop a slow phone for a moment. A window that the
   * player waits for comes first.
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
    // The chest and the tasks have signs of their own. They are only advised if the boss is too strong.
    const found = [...this.advised.keys()].filter((step) => isIntroduced(step) && (!step.isMeans || isBarred()));
    this.tell(bestOf(found), found);
    this.isAsking = false;
    if (this.isOld) this.askAll();
  }

  private tell(step: GrowthStep | undefined, all: GrowthStep[]): void {
    const { stepGroup, stepFrame, stepPic, stepName, stepGain } = this.screen;
    // Steps that add no power aren't shown here. Only `Advice` leads to them.
    const growth = step?.gain === undefined ? undefined : step;
    const { enough, power } = RoleData.instance;
    // If the foe is far too strong, gifts to take or another fight that can be won help more than a little growth.
    const isEnough = !!growth && (!isBarred() || closes(growth, enough - power));
    const other = isEnough || !isBarred() ? undefined : (askFeatures('overlooked') ?? askFeatures('tries'));
    const next = other ?? growth;
    this.step = next;
    this.adviser = next && this.advised.get(next);
    this.ways = growth && next === growth ? waysOf(growth, all) : [];
    stepGroup.visible = !!next && (isRaisedTogether() || !!next.isFirst);
    if (!RoleData.instance.autoFight)
      Advice.instance.tell(step, isBarred() ? eveningsUntil(enough - power) : undefined);
    if (!next) return;
    const { says, pic, quality } = next;
    // The player may still mean the step that stood there.
    if (says !== stepName.text) stepGroup.holdTaps();
    stepFrame.source = quality ? frameOf(quality) : undefined;
    stepPic.source = pic;
    stepName.text = says;
    stepGain.text = useOf(next);
  }
}
