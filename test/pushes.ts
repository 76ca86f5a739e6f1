import { type PushId, pushes } from '../src/core/net/pushes';

type NameOf<Id> = Id extends `${string}.${infer Name}` ? Name : Id;
/** The name of a push's event, which is the event's id without "core." or "war.". */
export type PushName = NameOf<PushId>;

const names = new Map(Object.entries(pushes).map(([id, [, event]]) => [Number(id), event.replace(/.*\./, '')]));

export const nameOf = (id: number) => names.get(id) as PushName | undefined;
export const idOf = (event: PushName): number => [...names].find(([, name]) => name === event)![0];
