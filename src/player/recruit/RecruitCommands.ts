/*
 * Carries the recruitment window's requests to the server and puts the answers into `RecruitData`.
 * Each command ties an event to a server method: `body` picks what is sent, and `reply` gets the
 * answer together with the event's own data. Recruited heroes and returned bottles aren't shown
 * here but passed on through `tellFeatures`.
 */
import { getRewards } from '../../config/formats/rewards';
import { Items, some } from '../../config/items';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_RECRUIT } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { RecruitData, RecruitTypeVo } from './RecruitData';
import {
  RecruitDrinkEvent,
  RecruitHeroEvent,
  RecruitHeroInfoEvent,
  RecruitInfoEvent,
  RecruitRecruitEvent,
  RecruitRefreshEvent,
} from './RecruitEvents';
import { PER_BOTTLE } from './rules';
import type { RecruitVo } from './tables';

const RecruitInfoCommand = command(RecruitInfoEvent, RmList.RECRUIT_INFO, {
  reply(types) {
    if (!Array.isArray(types)) return;
    const ways = types.map((type) => assign(new RecruitTypeVo(), type));
    // Replaces the contents and keeps the array itself, so whoever holds the list sees the new
    // ways.
    RecruitData.instance.list.splice(0, Number.POSITIVE_INFINITY, ...ways);
    // Raised last, when the list is complete, as screens look again on this change.
    RecruitData.instance.update++;
  },
});

function setGuests(guests: Partial<RecruitVo>[]): void {
  // An answer that isn't a list leaves the present guests in place.
  if (Array.isArray(guests)) RecruitData.instance.setGuests(guests);
}
const RecruitHeroInfoCommand = command(RecruitHeroInfoEvent, RmList.RECRUIT_HERO_INFO, { reply: setGuests });

const RecruitRecruitCommand = command(RecruitRecruitEvent, RmList.RECRUIT_RECRUIT, {
  body: ({ typee: type, ten }) => ({ type, ten }),
  reply(heroIds, { typee }) {
    if (!Array.isArray(heroIds)) return;
    tellFeatures('showHeroes', heroIds, typee);
    // Recruiting changes the state of the ways, so they are asked for anew.
    MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());
  },
});

const RecruitDrinkCommand = command(RecruitDrinkEvent, RmList.RECRUIT_DRINK, {
  body: ({ heroId, itemCnt }) => ({ heroId, itemCnt }),
  // The gain is worked out from the request, not from the answer: ten bottles add 10 *
  // `PER_BOTTLE`.
  reply(_, { heroId, itemCnt }) {
    RecruitData.instance.changeHero(heroId, (hero) => {
      hero.addIntimacy = PER_BOTTLE * itemCnt;
      hero.intimacy += hero.addIntimacy;
    });
  },
});

/** The answer is empty if the guest joins. Otherwise it is the number of bottles that the player gets back. */
const RecruitHeroCommand = command(RecruitHeroEvent, RmList.RECRUIT_HERO, {
  body: ({ id: heroId }) => ({ heroId }),
  reply(bottles: number | string | undefined, { id }) {
    // Nothing, an empty text or the text 'null' means that the guest joins. The number 0 doesn't:
    // the guest stays away and no bottle comes back.
    const comes = (!bottles && bottles !== 0) || bottles === 'null';
    RecruitData.instance.changeHero(id, (hero) => {
      // -1 marks a guest who has joined; after a refusal the count begins again at 0.
      hero.intimacy = comes ? -1 : 0;
    });
    if (comes) tellFeatures('showHeroes', [id]);
    else tellFeatures('showLost', getRewards(some({ liqueur: Number(bottles) }))[0]);
  },
});

const RecruitRefreshCommand = command(RecruitRefreshEvent, RmList.RECRUIT_REFRESH, {
  reply(guests) {
    setGuests(guests);
    const { costCount } = RecruitData.instance;
    const { name } = ItemDefinition.instance.getVo(Items.liqueur);
    // Names the bottles gained by the change of guests, and is left out if there are none.
    if (costCount > 0) ErrorCode.addLanguage(`${getLanguage(1002010 /* 获得 */)} ${name}x${costCount}`);
    ErrorCode.addLanguage(getLanguage(1002934 /* 酒馆来了新的客人 */));
  },
});

export const RecruitController = controller(
  UI_ID_RECRUIT,
  RecruitInfoCommand,
  RecruitHeroInfoCommand,
  RecruitRecruitCommand,
  RecruitDrinkCommand,
  RecruitHeroCommand,
  RecruitRefreshCommand,
);
