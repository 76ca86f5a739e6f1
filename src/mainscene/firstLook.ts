import { TargetData } from '../activity/targets/TargetData';
import { askFeatures, features, isOpen } from '../core/feature';
import type { Question } from '../core/hooks';
import { Main } from '../core/startup/Main';
import { clock } from '../engine/clock';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';

// The signs of the main screen tell what only the server knows. Each feature says what its own have to ask.

/** Milliseconds between two questions to one shop: the server takes them no faster. */
const QUESTION_PAUSE = 150;

class Asked {
  questions = new Set<Question>();
  /** Kinds of attempts. */
  attempts = new Set<number>();
  /**
   * A player who signs in again on the same page finds the main screen standing, but without anything that it had asked
   * for.
   */
  isBuilt = false;
  isEmptied = false;
}

const isDue = ({ gates = [], hall }: Question): boolean =>
  gates.every((gate) => isOpen(gate)) && (!hall || !!askFeatures('isRunning', hall));

/** Asks whatever the player has come far enough for, and that wasn't asked yet. It goes on when the player leaves. */
function askWhatIsNew(): void {
  const asked = single(Asked);
  const questions = features()
    .flatMap(({ firstLook = [] }) => firstLook)
    .filter((question) => !asked.questions.has(question) && isDue(question));
  let turn = 0;
  for (const question of questions) {
    asked.questions.add(question);
    if (question.inTurn) clock.after((turn += QUESTION_PAUSE), question.ask);
    else question.ask();
  }
  const attempts = features()
    .flatMap(({ attempts = {} }) => Object.entries(attempts))
    .filter(([id, { gate }]) => gate && !asked.attempts.has(Number(id)) && isOpen(gate))
    .map(([id]) => Number(id));
  for (const id of attempts) asked.attempts.add(id);
  if (attempts.length) VipData.instance.reqNum(attempts);
}

/** Asks the server for everything that the signs of the main screen tell. */
export function askFirst(): void {
  const asked = single(Asked);
  asked.questions.clear();
  asked.attempts.clear();
  askWhatIsNew();
}

export function screenBuilt(): void {
  single(Asked).isBuilt = true;
}
export function screenEmptied(): void {
  const asked = single(Asked);
  asked.isEmptied = asked.isBuilt;
}
/** Asks again for what the main screen shows, as soon as the server knows the player. */
export function fillAgain(): void {
  const asked = single(Asked);
  if (!asked.isEmptied || !RoleData.instance.hasInit) return;
  asked.isEmptied = false;
  askFirst();
}

/** Stages that the app is told of. */
const milestones = [5, 10, 20];

/** A stage is won, and the main screen is there: asks for what that has opened. */
export function askForOpened(): void {
  const targets = TargetData.instance;
  if (!targets.dungeonChange) return;
  targets.dungeonChange = false;
  // Before its first look the screen will ask for everything by itself.
  if (single(Asked).questions.size) askWhatIsNew();
  const { dungeonId } = RoleData.instance;
  if (milestones.includes(dungeonId)) Main.tell(`passPoint_${dungeonId}`);
}
