import { assign } from '../../engine/assign';
import { guard } from '../../engine/report';
import { single } from '../../engine/single';

/** A message on a named channel. `event` and `push` make a class for each kind. */
export class MvcEvent {
  static readonly EVENT_ID: string = '';
  readonly type: string;

  constructor(type?: string) {
    this.type = type ?? (new.target as typeof MvcEvent).EVENT_ID;
  }
}

/** A message that the server has sent unasked. If `data` is an object, it has the push id as `command`. */
export class PushEvent<D = any> extends MvcEvent {
  constructor(
    readonly data: D,
    type?: string,
  ) {
    super(type);
  }
}

type Named<Make> = Make & { readonly EVENT_ID: string };

/**
 * Declares a message inside the client, with its id and its fields:
 * `export class EquipOnEvent extends event<{ eid: number; hid: number }>('war.EquipOnEvent') {}`, then
 * `new EquipOnEvent({ eid, hid })`. The id is the name of the class. A prefix such as "core", "war" or "common" has no
 * meaning.
 */
export function event(id: string): Named<new () => MvcEvent>;
export function event<F extends object>(id: string): Named<new (fields: F) => MvcEvent & Readonly<F>>;
export function event(id: string): any {
  return class extends MvcEvent {
    static override readonly EVENT_ID = id;
    constructor(fields?: object) {
      super();
      assign(this, fields);
    }
  };
}

/**
 * Declares a message that the server sends unasked: `export class BagInfoEvent extends
 * push<Stack[]>('core.BagInfoEvent') {}`.
 */
export function push<D = any>(id: string): Named<new (data: D) => PushEvent<D>> {
  return class extends PushEvent<D> {
    static override readonly EVENT_ID = id;
  };
}

export type EventClass<E extends MvcEvent = any> = { readonly EVENT_ID: string } & (abstract new (...args: any[]) => E);

/** Handles one event. Each event gets a new command. */
interface ICommand<E extends MvcEvent = any> {
  execute(event: E): void;
}
/** `event` is the class of the events that the command handles. */
export interface CommandClass<E extends MvcEvent = any> {
  readonly event: EventClass<E>;
  new (): ICommand<E>;
}

type Listener = (event: MvcEvent) => void;

/** A named channel with its listeners by event id. They are called in the order in which they were added. */
class Channel {
  private listeners = new Map<string, Set<Listener>>();

  on(id: string, listener: Listener): void {
    if (!this.listeners.has(id)) this.listeners.set(id, new Set());
    this.listeners.get(id)!.add(listener);
  }
  off(id: string, listener: Listener): void {
    this.listeners.get(id)?.delete(listener);
  }
  dispatch(event: MvcEvent): void {
    for (const listener of [...(this.listeners.get(event.type) ?? [])]) guard(event.type, () => listener(event));
  }
}

class Channels extends Map<string, Channel> {}

/** All named channels. `dispatch` calls the listeners at once. An event on a channel without listeners is lost. */
export class MvcEventDispatcher {
  static getInstance(name: string): Channel {
    const channels = single(Channels);
    if (!channels.has(name)) channels.set(name, new Channel());
    return channels.get(name)!;
  }
  static dispatch(name: string, event: MvcEvent): void {
    MvcEventDispatcher.getInstance(name).dispatch(event);
  }
}

/** Runs a command for each event of a channel. */
export class FrontController {
  private commands = new Map<string, CommandClass>();

  constructor(private channel: string) {}

  addCommand(id: string, command: CommandClass): void {
    this.commands.set(id, command);
    MvcEventDispatcher.getInstance(this.channel).on(id, this.executeCommand);
  }
  removeCommand(id: string): void {
    this.commands.delete(id);
    MvcEventDispatcher.getInstance(this.channel).off(id, this.executeCommand);
  }
  getCommand(id: string): CommandClass | undefined {
    return this.commands.get(id);
  }

  private executeCommand = (event: MvcEvent): void => {
    const Command = this.getCommand(event.type);
    if (Command) new Command().execute(event);
  };
}

/**
 * Declares what handles the events of a channel: `controller(UI_ID_EMAIL, EmailCommand, EmailDelCommand)`. The client
 * starts with all that `feature.ts` lists under `controllers`.
 */
export function controller(channel: string, ...commands: CommandClass[]): { readonly instance: FrontController } {
  class Controller extends FrontController {
    constructor() {
      super(channel);
      for (const command of commands) this.addCommand(command.event.EVENT_ID, command);
    }
  }
  return {
    get instance() {
      return single(Controller);
    },
  };
}
