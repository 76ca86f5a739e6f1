import { initObject } from '../../config/loading/table';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_ROLE } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SoundManager } from '../../core/sound/SoundManager';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../RoleData';
import {
  type HeroInfoEvent,
  type HeroRecord,
  RoleAdvancedEvent,
  RoleRefiningEvent,
  RoleStarEvent,
  RoleUpEvent,
} from './HeroEvents';
import { type HeroVo, newHero } from './HeroVo';
import { UpDefinition } from './tables';

/** Adds heroes to the roster, or replaces them there. */
export class HeroInfoCommand {
  execute({ data }: HeroInfoEvent): void {
    if (!Array.isArray(data)) return;
    const role = RoleData.instance;
    for (const record of data) {
      const hero = newHero(record.heroId);
      initObject(hero, record);
      role.addHero(hero);
    }
    role.update++;
    if (!role.hasInit) Main.startFun('enterGameLog');
    role.hasInit = true;
  }
}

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

/**
 * Tells why a hero rose fewer than ten levels. A missing advance needs no message, as the window then shows a text in
 * place of the buttons.
 */
function tellStop({ level, stages, quality }: HeroVo, risen: number): void {
  const { exp, evolve_level } = UpDefinition.instance.getVo(level, quality);
  if (risen >= 10 || !exp || stages < evolve_level) return;
  const isLord = level >= RoleData.instance.level;
  ErrorCode.addCode(0, getLanguage(isLord ? 1008401 /* 升了{0}级，不… */ : 1008400 /* 升了{0}级，英… */, risen));
}

const RoleUpCommand = command(RmList.ROLE_UP, {
  body: ({ id, types: type }: RoleUpEvent) => ({ id, type }),
  reply(hero, { id, types }) {
    const role = RoleData.instance;
    const before = role.getHero(id)?.level ?? 0;
    grown(hero);
    const after = role.getHero(id);
    if (types === 1 && after) tellStop(after, after.level - before);
  },
});
const RoleAdvancedCommand = command(RmList.ROLE_ADVANCED, {
  body: ({ id, consumeId }: RoleAdvancedEvent) => ({ id, consumeId }),
  reply(hero, { id }) {
    const role = RoleData.instance;
    const before = role.getHero(id)?.fighting ?? 0;
    grown(hero);
    const after = role.getHero(id);
    if (!after) return;
    EffectUtil.showEftMulti('recruit_light', 320, role.effPosy);
    const gain = Math.floor(after.fighting - before);
    ErrorCode.addLanguage(getLanguage(1015201 /* {0}突破到{1… */, after.name, after.stages, gain));
  },
});
const RoleRefiningCommand = command(RmList.ROLE_REFINING, {
  body: ({ id, types: type }: RoleRefiningEvent) => ({ id, type }),
  reply: grown,
});
const RoleStarCommand = command(RmList.ROLE_STAR, {
  body: ({ id }: RoleStarEvent) => ({ id }),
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
  [RoleUpEvent, RoleUpCommand],
  [RoleAdvancedEvent, RoleAdvancedCommand],
  [RoleRefiningEvent, RoleRefiningCommand],
  [RoleStarEvent, RoleStarCommand],
);
