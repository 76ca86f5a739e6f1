/*
 * Turns the events of the line-up into server requests and writes the answers into RoleData,
 * WarData and FormationData. The replies about formations and exchanged places change the data
 * first and then raise a counter of FormationData, and the panels that listen to it redraw. The
 * controller at the end registers three commands under UI_ID_FORMATION, and the other two are
 * exported on their own.
 */
import { WarData } from '../../battle/WarData';
import { UI_ID_FORMATION } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { RoleData } from '../RoleData';
import { FormationData } from './FormationData';
import {
  FormationChangePosEvent,
  FormationOnEvent,
  TacticalInfoEvent,
  TacticalLevelInfoEvent,
  TacticalUSEInfoEvent,
} from './FormationEvents';

export const FormationOnCommand = command(FormationOnEvent, RmList.FORMATION_ON, {
  body: ({ heroPid, toId: pos }) => ({ heroPid, pos }),
  reply(_, { heroPid, toId }) {
    RoleData.instance.setTeamPos(heroPid, toId);
    WarData.instance.notUpdataHangUp = true;
  },
});

const FormationChangePosCommand = command(FormationChangePosEvent, RmList.FORMATION_EXCHANGEROLES, {
  body: ({ heroPid, toId: pos }) => ({ heroPid, pos }),
  // The hero's place is read again: another move may have been answered in the meantime.
  reply(_, { heroPid, fromId, toId }) {
    // If the hero isn't found, `fromId` stands in for the place. A hero whose place is 0 by now
    // isn't exchanged, but `changePos` still goes up, so the board is filled again.
    const { teamPos } = RoleData.instance.getHero(heroPid) ?? { teamPos: fromId };
    if (teamPos > 0) RoleData.instance.changePos(teamPos, toId);
    FormationData.instance.changePos++;
    WarData.instance.notUpdataHangUp = true;
  },
  // The dragged figure goes back to its place.
  refused: () => FormationData.instance.changePos++,
  inTurn: true,
});

/**
 * An answer that isn't an array leaves the formations as they are, and `update` doesn't move.
 */
function setFormations(formations: number[]): void {
  if (!Array.isArray(formations)) return;
  FormationData.instance.setFormations(formations);
  FormationData.instance.update++;
}

export const TacticalInfoCommand = command(TacticalInfoEvent, RmList.FORMATION_TACTICALVO, { reply: setFormations });

const TacticalLevelInfoCommand = command(TacticalLevelInfoEvent, RmList.FORMATION_LEVELTACTICALVO, {
  body: ({ pid: formationId }) => ({ formationId }),
  reply(_, { pid }) {
    const formation = FormationData.instance;
    // The level has to rise before `istrue` does, because the listening panel compares levels to
    // see whether its formation has grown.
    formation.raise(pid);
    formation.istrue++;
  },
});

const TacticalUSEInfoCommand = command(TacticalUSEInfoEvent, RmList.FORMATION_USETACTICALVO, {
  body: ({ pid: formationId }) => ({ formationId }),
  reply: setFormations,
});

export const FormationController = controller(
  UI_ID_FORMATION,
  FormationChangePosCommand,
  TacticalLevelInfoCommand,
  TacticalUSEInfoCommand,
);
