import { MvcEvent, PushEvent } from '../../core/mvc/events';
import type { Piece } from './EquipData';

/** Pieces that are new or have changed. */
export class EquipInfoEvent extends PushEvent<Piece[]> {
  static override readonly EVENT_ID = 'core.EquipInfoEvent';
}

/** Puts a piece on a hero. */
export class EquipOnEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipOnEvent';
  constructor(
    readonly eid: number,
    readonly hid: number,
  ) {
    super();
  }
}

/** Takes a piece off. */
export class EquipOffEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipOffEvent';
  constructor(
    readonly eid: number,
    readonly hid: number,
  ) {
    super();
  }
}

/** Puts several pieces on. */
export class EquipOnAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipOnAllEvent';
  constructor(
    readonly equipts: number[],
    readonly hid: number,
  ) {
    super();
  }
}

/** Takes everything off. */
export class EquipOffAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipOffAllEvent';
  constructor(readonly hid: number) {
    super();
  }
}

/** Enhances a piece by so many levels. */
export class EquipUpEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipUpEvent';
  constructor(
    readonly eid: number,
    readonly hid: number,
    readonly lv: number,
  ) {
    super();
  }
}

/** Refines a piece. */
export class EquipRefiningEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipRefiningEvent';
  constructor(
    readonly eid: number,
    readonly hid: number,
    readonly lv: number,
  ) {
    super();
  }
}

/** Raises the gem of a socket, 1 to 4. */
export class EquipJewelEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipJewelEvent';
  constructor(
    readonly eid: number,
    readonly types: number,
    readonly lv: number,
  ) {
    super();
  }
}

/** Tries to give a piece another star. */
export class EquipStarEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipStarEvent';
  constructor(
    readonly eid: number,
    readonly hid: number,
    readonly lv: number,
  ) {
    super();
  }
}

/** Enhances all that a hero wears, as far as the player can pay. */
export class EquipupAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipupAllEvent';
  constructor(readonly pid: number) {
    super();
  }
}

/** The same with refining. */
export class EquipRefiningAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipRefiningAllEvent';
  constructor(readonly hid: number) {
    super();
  }
}

/** The same with gems. */
export class EquipJewelAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.EquipJewelAllEvent';
  constructor(readonly hid: number) {
    super();
  }
}
