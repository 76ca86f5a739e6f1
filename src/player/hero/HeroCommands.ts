import { initObject } from '../../config/loading/table';
import { UI_ID_ROLE } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SoundManager } from '../../core/sound/SoundManager';
import { Main } from '../../core/startup/Main';
import { single } from '../../engine/single';
import { RoleData } from '../RoleData';
import {
  HeroInfoEvent,
  type HeroRecord,
  RoleAdvancedEvent,
  RoleRefiningEvent,
  RoleStarEvent,
  RoleUpEvent,
} from './HeroEvents';
import { newHero } from './HeroVo';

/** Whether the page knows that a player has entered the game. It isn't told again when the next player signs in. */
class Entry {
  isTold = false;
}

/** Adds heroes to the roster, or replaces them there. */
export const HeroInfoCommand = command(HeroInfoEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  const role = RoleData.instance;
  for (const record of data) {
    const hero = newHero(record.heroId);
    initObject(hero, record);
    role.addHero(hero);
  }
  role.update++;
  const entry = single(Entry);
  if (!entry.isTold) Main.startFun('enterGameLog');
  entry.isTold = true;
});

/** Takes the new state of a hero whom the server has trained. The windows show the growth. */
function grown(hero: HeroRecord | undefined): void {
  if (!hero) return;
  const role = RoleData.instance;
  role.updateHero(hero);
  role.isUp = true;
  role.update++;
  role.effupdate++;
  SoundManager.instance.play('lv_mp3');
}

const RoleUpCommand = command(RoleUpEvent, RmList.ROLE_UP, {
  body: ({ id, types: type }) => ({ id, type }),
  reply: grown,
});
const RoleAdvancedCommand = command(RoleAdvancedEvent, RmList.ROLE_ADVANCED, {
  body: ({ id, consumeId }) => ({ id, consumeId }),
  reply: grown,
});
const RoleRefiningCommand = command(RoleRefiningEvent, RmList.ROLE_REFINING, {
  body: ({ id, types: type }) => ({ id, type }),
  reply: grown,
});
const RoleStarCommand = command(RoleStarEvent, RmList.ROLE_STAR, {
  body: ({ id }) => ({ id }),
  reply({ starExp, heroInfo }: { starExp?: number; heroInfo?: HeroRecord } = {}, { id }) {
    if (!starExp) {
      grown(heroInfo);
      return;
    }
    const role = RoleData.instance;
    role.setStarExp(id, starExp);
    role.starChange++;
  },
  // The tries for a star stop when the panel shows the hero again, which `update` causes.
  refused: () => void RoleData.instance.update++,
});

export const RoleController = controller(
  UI_ID_ROLE,
  RoleUpCommand,
  RoleAdvancedCommand,
  RoleRefiningCommand,
  RoleStarCommand,
);
