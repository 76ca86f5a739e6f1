/*
 * Connects the realm's events with requests to the server and writes the replies into MiJingData.
 * A command turns its event into the request's body. Its reply typically stores the data first and
 * raises a counter afterwards, so whoever watches the counter finds the new state. Some replies
 * dispatch a further event instead, for example to fetch the map after the stage has changed. The
 * controller at the end binds the commands to the channel that `ask` uses.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_COPY } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { Image } from '../../engine/image';
import { Stage } from '../../engine/stage';
import { tween } from '../../engine/tween';
import { newHero } from '../../player/hero/HeroVo';
import { friendsTold } from '../../social/friends/FriendData';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { type HeroState, type MapReply, MiJingData, type WalkReply } from './MiJingData';
import {
  MiJingChFEvent,
  MiJingDifEvent,
  MiJingEvent,
  MiJingEvent1,
  MiJingEvent2,
  MiJingFriendEvent,
  MiJingFriendEvent1,
  MiJingFriendEvent2,
  MiJingHeroEndEvent,
  MiJingHeroEndEvent1,
  MiJingHeroEvent,
  MiJingHeroEvent1,
  MiJingHeroThEvent,
  MiJingHeroThEvent1,
  MiJingKzhEvent,
  MiJingMoveEvent,
  MiJingStageEvent,
  MiJingXzEvent,
} from './MiJingEvents';
import { MiJingEffDefinition, MiJingShJDefinition } from './tables';

const ASKED = 100255 /* 求援已经送出 */;

export const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_COPY, event);
/** Starts the event at the point that the last walk has led to. */
export const trigger = (): void => ask(new MiJingChFEvent({ id: MiJingData.instance.posID }));

/** For requests without parameters. */
const nothing = { body: () => undefined };

const MiJingStageCommand = command(MiJingStageEvent, RmList.WAR_MIJINGZHANGJ, {
  body: ({ num: stage }) => ({ stage }),
  reply(_, { num }) {
    // The stage comes from the event, since the reply's content isn't used. It must be set before
    // the map arrives, because `setMap` derives the first point from it: with sixty points to a
    // stage, stage 3 begins at 121.
    MiJingData.instance.setStage(num);
    ask(new MiJingEvent());
  },
});

const MiJingCommand = command(MiJingEvent, RmList.WAR_MIJINGCHAX, {
  ...nothing,
  reply(map: MapReply) {
    MiJingData.instance.setMap(map);
    MiJingData.instance.update1++;
  },
});

const MiJingCommand1 = command(MiJingEvent1, RmList.WAR_MIJINGZHJIECHAX, {
  ...nothing,
  reply(stages: Parameters<MiJingData['setStages']>[0]) {
    const realm = MiJingData.instance;
    realm.setStages(stages);
    // In a stage, the map is still needed, and its reply raises `update1`. With stage 0 there is
    // no map to fetch, so `update` rises at once.
    if (realm.startNum) ask(new MiJingEvent());
    else realm.update++;
  },
});

const MiJingCommand2 = command(MiJingEvent2, RmList.WAR_MIJINGXIAZHANG, {
  ...nothing,
  reply(map: MapReply & { stage: number }) {
    const realm = MiJingData.instance;
    // The stage has to be set before the map. `setMap` would otherwise pick the points of the old
    // stage, and it would ignore the new position while steps of an old walk are left, which
    // `setStage` clears.
    realm.setStage(map.stage);
    realm.setMap(map);
    realm.update1++;
  },
});

const MiJingMoveCommand = command(MiJingMoveEvent, RmList.WAR_MIJINGYDONG, {
  body: ({ num: endPoint }) => ({ endPoint }),
  reply(walk: WalkReply | undefined) {
    // An empty reply leaves the present walk and its target as they are.
    if (!walk) return;
    MiJingData.instance.setWalk(walk);
    MiJingData.instance.moveChange++;
  },
});

/** Something that happens on the way. It brings goods, or changes a hero. */
interface Adventure {
  randomId: number;
  type?: number;
  res?: string;
  heroId?: number;
}
function showAdventure({ randomId, type, res, heroId }: Adventure): void {
  const names = getRewards(res).map(({ name }) => name);
  const who = heroId ? newHero(heroId).name : '';
  const { talk } = MiJingShJDefinition.instance.getVo(randomId);
  const realm = MiJingData.instance;
  // Goods come before the hero in the first placeholder. Two goods A and B give "A,B", no goods
  // give the hero's name, and neither gives an empty text. The second placeholder is filled only
  // if `type` is set and not 0.
  realm.story = getReplaceString(talk, names.join(',') || who, type ? getLanguage(1007739 /* 精神恢复了不少。 */) : '');
  // Watchers follow this counter and not the text, so the same story can be told twice in a row.
  realm.storyChange++;
}

const MiJingChFCommand = command(MiJingChFEvent, RmList.WAR_MIJINGSHIJIANCHF, {
  body: ({ id: endPoint }) => ({ endPoint }),
  // The default lets an event end without any reply data. `setMap` then receives an empty object
  // and changes nothing, but the counter below still tells that the event is over.
  reply({ res, random, ...map }: MapReply & { res?: string; random?: Adventure } = {}) {
    const realm = MiJingData.instance;
    if (res) tellFeatures('showRewards', res);
    if (random) showAdventure(random);
    realm.setMap(map);
    realm.shjianchfChange++;
  },
});

interface SquadReply {
  herInfoMap?: Record<number, HeroState>;
}
/**
 * The commands that change the squad, or the hero who fights alone. `refused` also raises the counter, so that a
 * dragged figure returns to its place. `inTurn` makes quick taps count one after another.
 */
const changes = (take: 'setSquad' | 'setSingle', counter: 'roleUpdate2' | 'roleUpdate3') => ({
  reply({ herInfoMap }: SquadReply) {
    // False keeps heroes without health in the list while the player arranges it. The queries for
    // the whole squad and the lone hero pass true and drop them. A reply without `herInfoMap`
    // leaves nobody placed.
    MiJingData.instance[take](herInfoMap, false);
    MiJingData.instance[counter]++;
  },
  refused: () => MiJingData.instance[counter]++,
  inTurn: true,
});
const squadChanges = changes('setSquad', 'roleUpdate2');
const singleChanges = changes('setSingle', 'roleUpdate3');
/**
 * `posting` and `leaving` serve both the squad and the lone hero, so the two send the same fields
 * and differ in their address, their setter and their counter.
 */
const posting = ({ num: hero, num1: pos }: MiJingHeroThEvent) => ({ hero, pos });
const leaving = ({ num: hero }: MiJingHeroEndEvent) => ({ hero });

const MiJingHeroCommand = command(MiJingHeroEvent, RmList.WAR_HEROSCHAX, {
  ...nothing,
  reply({ herInfoMap }) {
    MiJingData.instance.setSquad(herInfoMap, true);
    MiJingData.instance.roleUpdate++;
  },
});
const MiJingHeroThCommand = command(MiJingHeroThEvent, RmList.WAR_HEROSCHUAN, { body: posting, ...squadChanges });
const MiJingHeroEndCommand = command(MiJingHeroEndEvent, RmList.WAR_HEROSEND, { body: leaving, ...squadChanges });

const MiJingHeroCommand1 = command(MiJingHeroEvent1, RmList.WAR_ONE_HEROSCHAX, {
  ...nothing,
  reply({ herInfoMap }) {
    MiJingData.instance.setSingle(herInfoMap, true);
    MiJingData.instance.roleUpdate1++;
  },
});
const MiJingHeroThCommand1 = command(MiJingHeroThEvent1, RmList.WAR_ONE_HEROSCHUAN, {
  body: posting,
  ...singleChanges,
});
const MiJingHeroEndCommand1 = command(MiJingHeroEndEvent1, RmList.WAR_ONE_HEROSEND, {
  body: leaving,
  ...singleChanges,
});

const MiJingKzhCommand = command(MiJingKzhEvent, RmList.WAR_MIJINGKEZHICHAX, {
  ...nothing,
  reply(blessings) {
    MiJingData.instance.setBlessings(blessings);
    MiJingData.instance.kzhUpdate++;
  },
});

/** Distance of the button that lists the blessings from the lower right corner. */
const LIST_BUTTON = { x: 98, y: 94 };
function flyToList(pic: string): void {
  const { width, height } = Stage.instance;
  // The icon is added to the stage because the dialog of the altar is already hidden when the
  // reply arrives. No one else holds it, so it has to destroy itself at the end of its flight.
  const icon = Stage.instance.addChild(new Image());
  assign(icon, { source: `${pic}_png`, eventMode: 'none' });
  icon.scale.set(0.75);
  // On a stage of 640 by 1136 the icon starts at 275, 448 and flies to 542, 1042.
  icon.position.set(width / 2 - 45, height / 2 - 120);
  tween<Image>(icon)
    .wait(400)
    .to({ x: width - LIST_BUTTON.x, y: height - LIST_BUTTON.y }, 320)
    .call(() => icon.destroy());
}

const MiJingXzCommand = command(MiJingXzEvent, RmList.WAR_MIJINGQIANGHXZ, {
  body: ({ num: id, pos: endPoint }) => ({ endPoint, id }),
  reply(_, { num }) {
    // The picture is found through the id in the event, as the reply's content isn't used. The map
    // is asked for again afterwards, since the choice was made at one of its points.
    flyToList(MiJingEffDefinition.instance.getVo(num).pic);
    ask(new MiJingEvent());
  },
});

const MiJingDifCommand = command(MiJingDifEvent, RmList.WAR_MIJINGDIF, {
  body: ({ id: point }) => ({ point }),
  reply(foes) {
    MiJingData.instance.setFoes(foes);
    MiJingData.instance.difUpdate++;
  },
});

const MiJingFriendCommand = command(MiJingFriendEvent, RmList.FRIEND_INFO, {
  ...nothing,
  reply(friends) {
    // Anything but a list ends the chain here, and the second request isn't sent.
    if (!Array.isArray(friends)) return;
    // The friends must be stored before the next request, because its reply makes `setAsked` sort
    // this very list.
    MiJingData.instance.friendList = friendsTold(friends);
    SingleRoleData.instance.getsinglexx(friends.map(({ pid }) => pid));
    ask(new MiJingFriendEvent1());
  },
  inTurn: true,
});
const MiJingFriendCommand1 = command(MiJingFriendEvent1, RmList.WAR_MIJINGFRIENDCHAX, {
  ...nothing,
  reply(asked) {
    if (!Array.isArray(asked)) return;
    MiJingData.instance.setAsked(asked);
    MiJingData.instance.friendUpdate++;
  },
});
const MiJingFriendCommand2 = command(MiJingFriendEvent2, RmList.WAR_MIJINGFRIENDLIST, {
  body: ({ num: uids }) => ({ uids }),
  reply: () => ErrorCode.addCode(ASKED),
  inTurn: true,
});

/**
 * The channel has to be the one on which `ask` dispatches. A new command must be added to this
 * list too, since defining it above doesn't bind it to the channel.
 */
export const MiJingController = controller(
  UI_ID_COPY,
  MiJingStageCommand,
  MiJingCommand,
  MiJingCommand1,
  MiJingMoveCommand,
  MiJingChFCommand,
  MiJingHeroCommand,
  MiJingHeroThCommand,
  MiJingHeroEndCommand,
  MiJingHeroCommand1,
  MiJingHeroThCommand1,
  MiJingHeroEndCommand1,
  MiJingKzhCommand,
  MiJingCommand2,
  MiJingDifCommand,
  MiJingFriendCommand,
  MiJingFriendCommand1,
  MiJingFriendCommand2,
  MiJingXzCommand,
);
