/*
 * Turns events about the country into server requests and writes the answers into the shared
 * CountryData. A body function picks the request's fields from the event, and the reply function
 * gets the answer along with the event, which tells what was begun or claimed when the answer
 * itself isn't used. Counters such as `lingQupdate` go up after the fields have changed, so that
 * views which watch them find the new state. The controller at the end gathers the commands under
 * the id with which CountryData dispatches its own request.
 */
import { TaskBoxDefinition } from '../activity/targets/tables';
import { Attempts } from '../config/attempts';
import { Chests } from '../config/chests';
import { Functions } from '../config/functions';
import { fly } from '../config/showGain';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { isOpen, tellFeatures } from '../core/feature';
import { command } from '../core/mvc/command';
import { controller, MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { listOf } from '../core/util/listOf';
import { assign } from '../engine/assign';
import { SingleRoleData } from '../modes/profiles/SingleRoleData';
import { VipData } from '../shop/vip/VipData';
import { CountryData, type CountryReply } from './CountryData';
import {
  CountryEvent,
  CountryEventEvent,
  CountryJxEvent,
  CountryJxRWEvent,
  CountryLingQEvent,
  CountryLvEvent,
  CountryLvLqEvent,
  CountryPhEvent,
  CountryQiandRwEvent,
  CountryTrialBossAwardEvent,
  CountryTrialChapterAwardEvent,
  CountryTrialEvent,
  CountryWorkEvent,
  CountryWorkRwEvent,
} from './CountryEvents';
import { FIGHT, JobState, OFFER, QUESTION } from './rules';
import { CountryDefinition, CountryTrialDefinition } from './tables';

const CountryCommand = command(CountryEvent, RmList.WAR_COUNTRY_MAIN, {
  body: () => undefined,
  reply(reply: CountryReply) {
    const country = CountryData.instance;
    // Must come first, because `honorFirst` below is read from the state that this call fills.
    country.setCountry(reply);
    VipData.instance.reqNum([Attempts.work]);
    SingleRoleData.instance.getsinglexx([Number(country.honorFirst)]);
    country.update++;
    // The trial's state has its own request, so it arrives after `update` has gone up.
    // `trailUpdate` tells when it is there.
    if (isOpen(Functions.countryTrial)) MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryTrialEvent());
  },
});

const CountryQiandRwCommand = command(CountryQiandRwEvent, RmList.WAR_COUNTRY_QIANDAORW, {
  body: () => undefined,
  reply(rewards) {
    tellFeatures('showRewards', rewards);
    // While this is false, `CountryData.note` is true as soon as the state is known. The next full
    // answer sets it again from `dayAward`.
    CountryData.instance.qiandaoRW = true;
  },
});

const CountryLvCommand = command(CountryLvEvent, RmList.WAR_COUNTRY_LVREWARD, {
  reply({ lv, exp, countryLvRewarded }) {
    const country = CountryData.instance;
    // Replaces the whole list, including levels that a claim has added on the client.
    country.countryLvRewarded = listOf(countryLvRewarded);
    assign(country, { countrylv: lv, exp });
    country.lingQupdate++;
  },
});

const CountryLvLqCommand = command(CountryLvLqEvent, RmList.WAR_COUNTRY_LINGQUREWARD, {
  body: ({ num: lv }) => ({ lv }),
  reply(_, { num }) {
    const country = CountryData.instance;
    // The answer isn't used: the claimed level comes from the event and its reward from the table.
    // For `num` 3 the request holds `lv` 3, and 3 joins the list, so `setNote1` no longer counts
    // that level.
    country.countryLvRewarded.push(num);
    fly(CountryDefinition.instance.getVo(num).contry_reward);
    country.lingQupdate++;
  },
});

const CountryPhCommand = command(CountryPhEvent, RmList.WAR_COUNTRY_PAIHANGB, {
  reply(reply) {
    // Without an answer the old ranking stays, and no view is told to redraw.
    if (!reply) return;
    const country = CountryData.instance;
    assign(country, { listAll: listOf(reply.rankDataList), myRank: reply.myRank });
    country.rongyUpdate++;
  },
});

const CountryWorkCommand = command(CountryWorkEvent, RmList.WAR_COUNTRY_WORK, {
  body: ({ workType, param }) => ({ workType, param }),
  // `param` is the job's id and `workType` its trade. `getWorkupdate` works out the end from the
  // server's clock, takes off the work points and raises `workUpdate` itself.
  reply: (_, { workType, param }) => CountryData.instance.getWorkupdate(param, workType, JobState.runs),
});

const CountryWorkRwCommand = command(CountryWorkRwEvent, RmList.WAR_COUNTRY_WORKREWARD, {
  body: ({ workType, param }) => ({ workType, param }),
  reply(rewards, { workType, param }) {
    if (rewards) tellFeatures('showRewards', rewards);
    // Runs even if there are no rewards, so that the trade becomes free again. Going back to idle
    // also takes off the worker that was added when the job began.
    CountryData.instance.getWorkupdate(param, workType, JobState.idle);
  },
});

const CountryEventCommand = command(CountryEventEvent, RmList.WAR_COUNTRY_EVENT, {
  body: ({ pos, param }) => ({ pos, param }),
  reply(_, { pos, param }) {
    const country = CountryData.instance;
    const happening = country.getInfo(pos);
    // The happening may have run out and been removed while the request was under way. A fight is
    // left in the list here.
    if (!happening || happening.type === FIGHT) return;
    // The popup first shows whether the answer was right, and removes the happening after that.
    if (happening.type === QUESTION) {
      country.eventupdate1++;
      return;
    }
    // An offer pays only if the player accepted it with `param` 1. The other kinds that get this
    // far pay whatever `param` is. A refused offer is still removed below, and `delInfo` raises
    // `eventupdate`.
    if (happening.type !== OFFER || param === 1) {
      tellFeatures('showRewards', happening.win_reward);
      fly(happening.win_reward);
    }
    country.delInfo(happening);
  },
});

const CountryJxCommand = command(CountryJxEvent, RmList.WAR_COUNTRY_DATING, {
  body: () => undefined,
  reply(reply) {
    // Here the trades' fields lie in the answer itself, not in `countryInfo` as in the main
    // answer. Jobs, workers and happenings stay as they are.
    CountryData.instance.setTrades(reply);
    CountryData.instance.signReward = listOf(reply.contributeRewarded);
    CountryData.instance.jxianUpdate++;
  },
});

const CountryJxRWCommand = command(CountryJxRWEvent, RmList.WAR_COUNTRY_JUANXIAN, {
  body: ({ useMap: itemMap }) => ({ itemMap }),
  // A push has already brought the trades' new totals.
  reply(_, { trade }) {
    const country = CountryData.instance;
    // Set only while `ziyunUpdate` goes up, so that whoever is told at that moment can read which
    // trade got the goods. Clearing it afterwards keeps later changes from being taken for a gift
    // to this trade.
    country.jxianBol = trade;
    country.ziyunUpdate++;
    country.jxianBol = undefined;
  },
});

const CountryLingQCommand = command(CountryLingQEvent, RmList.WAR_COUNTRY_JUANXIANREWARD, {
  body: ({ num: contributeLv }) => ({ contributeLv }),
  reply(_, { num }) {
    const country = CountryData.instance;
    // From now on `isChestDue` is false for this level, which can take away the tab's red dot.
    country.signReward.push(num);
    fly(TaskBoxDefinition.instance.getVo(num, Chests.trades).reward);
    country.jxianUpdate++;
  },
});

const CountryTrialCommand = command(CountryTrialEvent, RmList.WAR_COUNTRY_TRIAL_INFO, {
  body: () => undefined,
  reply(reply) {
    // Without an answer the trial keeps its last state and `trailUpdate` doesn't move.
    if (!reply) return;
    const country = CountryData.instance;
    country.trial.setTrial(reply);
    country.trailUpdate++;
  },
});

const CountryTrialBossAwardCommand = command(CountryTrialBossAwardEvent, RmList.WAR_COUNTRY_TRIAL_BOSS_AWARD, {
  body: ({ id: tid }) => ({ tid }),
  reply(_, { id }) {
    const country = CountryData.instance;
    country.trial.bossAward[id] = 1;
    tellFeatures('showRewards', CountryTrialDefinition.instance.getVo(id).reward_box);
    country.claimUpdate++;
  },
});

const CountryTrialChapterAwardCommand = command(CountryTrialChapterAwardEvent, RmList.WAR_COUNTRY_TRIAL_CHAPTER_AWARD, {
  body: ({ id: tid }) => ({ tid }),
  reply(_, { id }) {
    const country = CountryData.instance;
    country.trial.chapterAward[id] = 1;
    // `getStageReward` may find nothing for this id, and the fallback keeps `showRewards` from
    // getting a missing value.
    tellFeatures('showRewards', CountryTrialDefinition.instance.getStageReward(id) ?? '');
    country.claimUpdate++;
  },
});

/**
 * The commands aren't exported, so other code reaches them only through this list. A new command
 * has to be added here too.
 */
export const CountryController = controller(
  UI_ID_COUNTRY_DATING,
  CountryCommand,
  CountryLvLqCommand,
  CountryLvCommand,
  CountryPhCommand,
  CountryWorkCommand,
  CountryEventCommand,
  CountryJxRWCommand,
  CountryLingQCommand,
  CountryJxCommand,
  CountryWorkRwCommand,
  CountryQiandRwCommand,
  CountryTrialCommand,
  CountryTrialBossAwardCommand,
  CountryTrialChapterAwardCommand,
);
