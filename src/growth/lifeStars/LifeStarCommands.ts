/*
 * Sends the player's life star requests to the server and writes the results into LifeStarData.
 * Commands with an RmList entry build a request body from their event, and `reply` gets the answer
 * together with that event. Replies that move stars call `changePos` first and raise `upChange`
 * last, because its setter also raises `update`, which rebuilds `bagList` and `onList`.
 * LifeStarChangeCommand instead takes stars that the server pushes.
 */
import { initObject } from '../../config/loading/table';
import { showGain } from '../../config/showGain';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { LifeStarData } from './LifeStarData';
import {
  LifeStarAstrilogyEvent,
  LifeStarChangeEvent,
  LifeStarOffAllEvent,
  LifeStarOffEvent,
  LifeStarOnAllEvent,
  LifeStarOnEvent,
  LifeStarUpEvent,
} from './LifeStarEvents';
import { LifeStarDefinition } from './tables';

/** Takes stars that are new or have changed. The player is shown the new ones. */
export const LifeStarChangeCommand = command(LifeStarChangeEvent, ({ data }) => {
  const stars = LifeStarData.instance;
  for (const record of Array.isArray(data) ? data : []) {
    const star = LifeStarDefinition.instance.getVo(record.itemId);
    initObject(star, record);
    // This must come before `addVo`, or the star would already be found and never count as new.
    // During the first delivery `hasInit` is false, so no gains are shown.
    if (stars.hasInit && !stars.getVo(star.id)) showGain(star);
    stars.addVo(star);
  }
  // An empty first delivery sets this as well, so the first star of a player who had none is shown
  // as new.
  stars.hasInit = true;
  stars.update++;
});

const LifeStarOnCommand = command(LifeStarOnEvent, RmList.LIFESTAR_ON, {
  body: ({ starPid, heroPid, pose }) => ({ starPid, heroPid, pose }),
  reply(_, { starPid, heroPid, pose }) {
    LifeStarData.instance.changePos(starPid, heroPid, pose);
    LifeStarData.instance.upChange++;
  },
});

const LifeStarOffCommand = command(LifeStarOffEvent, RmList.LIFESTAR_OFF, {
  body: ({ starPid, heroPid, pose }) => ({ starPid, heroPid, pose }),
  reply(_, { starPid }) {
    LifeStarData.instance.changePos(starPid, 0, 0);
    LifeStarData.instance.upChange++;
  },
});

const LifeStarOffAllCommand = command(LifeStarOffAllEvent, RmList.LIFESTAR_OFF_ALL, {
  body: ({ starPid: starPids }) => ({ starPids }),
  reply(_, { starPid }) {
    // The event's `starPid` is a list here. `upChange` is raised once after the loop, so the lists
    // are sorted once, not for each star.
    for (const pid of starPid) LifeStarData.instance.changePos(pid, 0, 0);
    LifeStarData.instance.upChange++;
  },
});

const LifeStarOnAllCommand = command(LifeStarOnAllEvent, RmList.LIFESTAR_ON_ALL, {
  body: ({ heroPid }) => ({ heroPid }),
  reply(worn, { heroPid }) {
    if (!Array.isArray(worn)) return;
    // The order of the answer gives the slots: index 0 is slot 1. If a hero has A in slot 1 and B
    // in slot 2, the answer B, A first sends A to the bag and then puts it into slot 2.
    worn.forEach((pid, k) => {
      LifeStarData.instance.changePos(pid, heroPid, k + 1);
    });
    LifeStarData.instance.upChange++;
  },
});

const LifeStarUpCommand = command(LifeStarUpEvent, RmList.LIFESTAR_UPGRADE, {
  body: ({ starPid, num }) => ({ starPid, num }),
  // The answer is the new level itself, not the number of levels gained.
  reply(level, { starPid }) {
    LifeStarData.instance.changeLv(starPid, level);
  },
});

const LifeStarAstrilogyCommand = command(LifeStarAstrilogyEvent, RmList.LIFESTAR_ASTROLOGY, {
  body: ({ typee: type }) => ({ type }),
  reply(stars) {
    if (!Array.isArray(stars)) return;
    LifeStarData.instance.astrologystars = stars;
  },
});

export const LifeStarController = controller(
  UI_ID_LIFESTAR,
  LifeStarOnCommand,
  LifeStarOffCommand,
  LifeStarUpCommand,
  LifeStarAstrilogyCommand,
  LifeStarOffAllCommand,
  LifeStarOnAllCommand,
);
