import { TargetData } from '../activity/targets/TargetData';
import { askFeatures, features, isOpen } from '../core/feature';
import type { Question } from '../core/hooks';
import { Main } from '../core/startup/Main';
import { clock } from '../engine/clock';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';

// Signs on the main screen need some state that only the server knows. Each feature names the requests for its own
// signs.

/** Milliseconds between two requests to one shop, because the server takes them no faster. */
const QUESTION_PAUSE = 150;

class Asked {
  questions = new Set<Question>();
  /** Kinds of attempts that the signs need. */
  attempts = new Set<number>();
  /** If another player signs in on the same page, the main screen is already built, but its state is gone. */
  isBuilt = false;
  isEmptied = false;
}

const isDue = ({ gates = [], hall }: Question): boolean =>
  gates.every((gate) => isOpen(gate)) && (!hall || !!askFeatures('isRunning', hall));

/**
 * Sends all requests that are due for the player's progress and weren't sent yet. The requests go on when the player
 * leaves the screen.
 */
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

/** Asks the server for the state of all signs on the main screen. */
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
/** Asks again for the state of all signs, as soon as the server knows the player. */
export function fillAgain(): void {
  const asked = single(Asked);
  if (!asked.isEmptied || !RoleData.instance.heroList.length) return;
  asked.isEmptied = false;
  askFirst();
}

/** Stages that are reported to the app. */
const milestones = [5, 10, 20];

/** Called on the main screen after a won stage. Asks for the state of signs that the stage has opened. */
export function askForOpened(): void {
  const targets = TargetData.instance;
  if (!targets.dungeonChange) return;
  targets.dungeonChange = false;
  // Before its first look the screen asks for everything by itself.
  if (single(Asked).questions.size) askWhatIsNew();
  const { dungeonId } = RoleData.instance;
  if (milestones.includes(dungeonId)) Main.sendToApp(`passPoint_${dungeonId}`);
}
