import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { UI_ID_BOSS } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { timeLeft } from '../../core/time/countdown';
import { SceneManager } from '../../core/ui/SceneManager';
import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { BossData } from './BossData';
import { BossPeopleInfoEvent, BossWordInfoEvent } from './BossEvents';
import { NOTICES } from './PeopleBossPanel';

// News of bosses that the player gets anywhere except in fights.

/** Milliseconds until the world boss is asked for again, after the player was told of him. */
const ASKING_DELAY = 300;

/** Tells the player once that the world boss has come. */
export function tellOfWorldBoss(): void {
  const bosses = BossData.instance;
  const isWorth = bosses.setNote1();
  if (isWorth && bosses.bossBol && isOpen(Functions.worldBoss) && !SceneManager.instance.isFighting) {
    GetGameTishiPanel.instance.show(0, NewsKinds.worldBoss);
    clock.after(ASKING_DELAY, () => MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossWordInfoEvent({ refresh: true })));
  } else if (!isWorth) bosses.bossBol = true;
}

class Watch {
  timer = 0;
}

/** Waits until the next dead boss for the player's level comes back, and then tells the player. */
export function awaitBosses(): void {
  const watch = single(Watch);
  clock.cancel(watch.timer);
  const { awaited } = BossData.instance;
  if (!awaited.length) return;
  const next = Math.min(...awaited.map(({ rebornAt }) => timeLeft(rebornAt)));
  watch.timer = clock.after(next + 1000, () => {
    const back = awaited.filter(({ rebornAt }) => !timeLeft(rebornAt));
    const tells = platform.storage.get(NOTICES) === '0' && !SceneManager.instance.isFighting;
    if (tells) for (const { bossId } of back) GetGameTishiPanel.instance.show(bossId, NewsKinds.openBoss);
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossPeopleInfoEvent({ refresh: true }));
  });
}
