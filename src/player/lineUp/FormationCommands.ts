import { WarData } from '../../battle/WarData';
import { UI_ID_FORMATION } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { RoleData } from '../RoleData';
import { FormationData } from './FormationData';
import {
  FormationChangePosEvent,
  type FormationOnEvent,
  type LeaderEvent,
  type OutlookEvent,
  TacticalLevelInfoEvent,
  TacticalUSEInfoEvent,
  UsualLineUpEvent,
} from './FormationEvents';
import { OutlookData } from './OutlookData';

/** After the player's own change, the usual line-up is offered again only when the next fight of the campaign says so. */
const forgetUsual = () => assign(RoleData.instance, { missesUsual: false, isForBoss: false });

const requestOf = ({ succeeded }: FormationOnEvent) => (succeeded ? RmList.HERO_SUCCEED : RmList.FORMATION_ON);
export const FormationOnCommand = command(requestOf, {
  body: ({ heroPid, toId: pos }) => ({ heroPid, pos }),
  reply(_, { heroPid, toId, succeeded, joined }) {
    RoleData.instance.setTeamPos(heroPid, toId);
    forgetUsual();
    WarData.instance.notUpdataHangUp = true;
    succeeded?.();
    joined?.();
  },
});

const FormationChangePosCommand = command(RmList.FORMATION_EXCHANGEROLES, {
  body: ({ heroPid, toId: pos }: FormationChangePosEvent) => ({ heroPid, pos }),
  // The hero's place is read again: another move may have been answered in the meantime.
  reply(_, { heroPid, fromId, toId }) {
    const { teamPos } = RoleData.instance.getHero(heroPid) ?? { teamPos: fromId };
    if (teamPos > 0) RoleData.instance.changePos(teamPos, toId);
    forgetUsual();
    FormationData.instance.changePos++;
    WarData.instance.notUpdataHangUp = true;
  },
  // The dragged figure goes back to its place.
  refused: () => FormationData.instance.changePos++,
  inTurn: true,
});

function takeFormations(formations: number[]): void {
  if (!Array.isArray(formations)) return;
  FormationData.instance.take(formations);
  FormationData.instance.update++;
}

export const TacticalInfoCommand = command(RmList.FORMATION_TACTICALVO, { reply: takeFormations });

const UsualLineUpCommand = command(RmList.FORMATION_BACK, {
  reply(formations, { succeeded }: UsualLineUpEvent) {
    forgetUsual();
    takeFormations(formations);
    succeeded();
  },
});

const TacticalLevelInfoCommand = command(RmList.FORMATION_LEVELTACTICALVO, {
  body: ({ pid: formationId }: TacticalLevelInfoEvent) => ({ formationId }),
  reply(_, { pid }) {
    const formation = FormationData.instance;
    formation.raise(pid);
    formation.istrue++;
  },
});

const TacticalUSEInfoCommand = command(RmList.FORMATION_USETACTICALVO, {
  body: ({ pid: formationId }: TacticalUSEInfoEvent) => ({ formationId }),
  reply(formations) {
    forgetUsual();
    takeFormations(formations);
  },
});

export const OutlookCommand = command(RmList.WAR_OUTLOOK, {
  reply: ({ missing, isEven }, { asked }: OutlookEvent) => OutlookData.instance.take(asked, missing, isEven),
  inTurn: true,
});

export const LeaderCommand = command(RmList.WAR_LEADER, {
  reply: ({ calling }, { stage }: LeaderEvent) => OutlookData.instance.takeLeader(stage, calling),
});

export const FormationController = controller(
  UI_ID_FORMATION,
  [FormationChangePosEvent, FormationChangePosCommand],
  [TacticalLevelInfoEvent, TacticalLevelInfoCommand],
  [TacticalUSEInfoEvent, TacticalUSEInfoCommand],
  [UsualLineUpEvent, UsualLineUpCommand],
);
