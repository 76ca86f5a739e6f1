import { event } from '../../core/mvc/events';

/** Melts things of a kind: "hero", "equip", "treasure", "pet", "item", "star" or "b_skill". */
export class LianLuEvent extends event<{ lianlutype: string; resolvePids: number[] }>('LianLuEvent') {}
/** Renews a thing: "hero", "equip", "star" or "treasure". */
export class LianLuChShEvent extends event<{ lianlutype: string; resolvePids: number }>('LianLuChShEvent') {}
/** Turns a hero into jades. */
export class LianLuRoleEvent extends event<{ resolvePids: number }>('LianLuRoleEvent') {}

/** Makes equipment from a blueprint. */
export class LianLuDzaoEvent extends event<{ targetPid: number }>('LianLuDzaoEvent') {}
/** Exchanges some blueprints for another one. */
export class LianLuDzaoEvent1 extends event<{ targetPid: number; targetPid1: number }>('LianLuDzaoEvent1') {}
/** Passes the growth of one piece on to another. */
export class LianLuJichEvent extends event<{ targetPid: number; targetPid1: number }>('LianLuJichEvent') {}
/** Asks which levels a piece would inherit from another. */
export class LianLuJichEvent1 extends event<{ targetPid: number; targetPid1: number }>('LianLuJichEvent1') {}
/** Makes three pieces into one of the next stage. */
export class LianLuShJEvent extends event<{ resolvePids: number[] }>('LianLuShJEvent') {}

/** Marks the stages whose blueprints are offered for melting. */
export class LianLuDzaoCchEvent extends event<{ targetPid: number[] }>('LianLuDzaoCchEvent') {}
/** Asks which stages are marked. */
export class LianLuDzaoCchEvent1 extends event('LianLuDzaoCchEvent1') {}
