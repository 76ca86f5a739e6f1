import type { Container } from 'pixi.js';
import { Component, type Pins } from './component';

/**
 * One part of a skin: its name, how it is made, and its own parts. A view has the part as a field of that name.
 */
export interface SkinNode<Parts = {}, K extends Component = Component> {
  name?: string;
  /** Absent in a bundle. Its children become children of the part that holds the bundle. */
  make?: () => K;
  children?: readonly SkinNode<any>[];
  /** Only the compiler uses this. */
  readonly parts?: Parts;
}

/** Properties that a skin can set on any part. Each class adds its own. */
export interface PartProps extends Pins {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  alpha?: number;
  angle?: number;
  scaleX?: number;
  scaleY?: number;
  visible?: boolean;
  touchEnabled?: boolean;
  touchChildren?: boolean;
  touchThrough?: boolean;
}

type Nodes = readonly SkinNode<any>[];
type Intersect<U> = (U extends unknown ? (k: U) => void : never) extends (k: infer I) => void ? I : never;
type PartsOf<N> = N extends SkinNode<infer P> ? P : never;
export type PartsOfAll<C extends Nodes> = C extends readonly [] ? {} : Intersect<PartsOf<C[number]>>;

/**
 * Makes the function that describes parts of a class in skins: `image('bg', { source: 'ui_13' })`. Parts that no code
 * uses need no name.
 */
export function part<K extends Component, Own extends object = {}>(Class: new () => K) {
  type Props = PartProps & Own;
  function describe(props: Props): SkinNode<{}, K>;
  function describe<N extends string>(name: N, props?: Props): SkinNode<Record<N, K>, K>;
  function describe(first: string | Props, second?: Props): SkinNode<any, K> {
    const [name, props] = typeof first === 'string' ? [first, second] : [undefined, first];
    return { name, make: () => setProps(new Class(), props ?? {}) };
  }
  return describe;
}

/**
 * Makes the function that describes parts with children: `group('panel', { y: 330 }, label('txt'), button('sureBtn'))`.
 */
export function holder<K extends Component, Own extends object = {}>(Class: new () => K, defaults: object = {}) {
  return <N extends string, const C extends Nodes>(
    name: N,
    props: PartProps & Own,
    ...children: C
  ): SkinNode<Record<N, K> & PartsOfAll<C>, K> => ({
    name,
    children,
    make: () => setProps(new Class(), { ...defaults, ...props }),
  });
}

/** Groups several parts without a parent of their own. Functions that describe a piece of a skin return this. */
export function bundle<const C extends Nodes>(...children: C): SkinNode<PartsOfAll<C>> {
  return { children };
}

/**
 * Describes numbered parts: `each('star', 5, (k) => image({ x: 30 * k }))` makes star0 to star4. Views read them as
 * this[`star${k}`]. `describe` runs when the first view of the skin is made.
 */
export function each<N extends string, K extends Component>(
  name: N,
  count: number,
  describe: (k: number) => SkinNode<any, K>,
): SkinNode<{ [key in `${N}${number}`]: K }> {
  let children: Nodes | undefined;
  return {
    get children() {
      children ??= Array.from({ length: count }, (_, k) => ({ ...describe(k), name: `${name}${k}` }));
      return children;
    },
  };
}

export interface Skin<Parts = {}> {
  id: string;
  props: PartProps;
  children: Nodes;
  readonly parts?: Parts;
}

/**
 * Describes how a view looks. The skin's id is the name of the view's class followed by "Skin", with a few exceptions.
 */
export function skin<const C extends Nodes>(id: string, props: PartProps, ...children: C): Skin<PartsOfAll<C>> {
  return { id, props, children };
}

const namesOf = (nodes: Nodes): string[] =>
  nodes.flatMap((node) => [...(node.name ? [node.name] : []), ...namesOf(node.children ?? [])]);

/**
 * A component with the parts of its skin. They are made when they are first used, or when the view is first added to a
 * parent. `childrenCreated` runs right after that. Constructors and field initialisers must therefore not use the
 * parts.
 */
export abstract class View extends Component {
  static skin?: Skin<any>;
  private parts?: Record<string, Component>;

  constructor() {
    super();
    nameParts(new.target);
    this.on('added', this.makeParts, this);
  }

  /** Whether the parts have been made. */
  get hasParts(): boolean {
    return this.parts !== undefined;
  }

  /** Returns a part by its name, or undefined if the skin lacks it. This is for names that code composes. */
  partNamed(name: string): Component | undefined {
    this.makeParts();
    return this.parts![name];
  }

  /** Runs once, right after the parts are made. */
  protected childrenCreated(): void {}

  private makeParts(): void {
    if (this.parts) return;
    this.parts = {};
    const skin = (this.constructor as typeof View).skin;
    if (skin) {
      const sizes = { ...(this.hasOwnWidth && { width: undefined }), ...(this.hasOwnHeight && { height: undefined }) };
      setProps(this, { ...skin.props, ...sizes });
      this.buildParts(this, skin.children);
    }
    this.childrenCreated();
  }

  private buildParts(parent: Component, nodes: Nodes): void {
    for (const { name, make, children = [] } of nodes) {
      const component = make?.();
      if (component) {
        if (name) {
          component.label = name;
          this.parts![name] = component;
        }
        parent.addChild(component);
      }
      this.buildParts(component ?? parent, children);
    }
  }
}

type Ctor<T> = abstract new (...args: any[]) => T;

/**
 * Returns the base class of a view with this skin. Its parts are typed fields, so that using a part that the skin lacks
 * doesn't compile.
 */
export function skinned<B extends Ctor<View>, P>(Base: B, viewSkin: Skin<P>): B & (abstract new (...args: any[]) => P) {
  abstract class Skinned extends (Base as Ctor<View>) {
    static skin = viewSkin;
  }
  return Skinned as any;
}

/** Classes whose fields for the parts are already defined. */
const named = new Set<object>();

/**
 * Defines the fields for the parts when the first view of a class is made. There are hundreds of classes, and the start
 * needs few of them.
 */
function nameParts(Class: Function): void {
  if (named.has(Class)) return;
  named.add(Class);
  const Base = Object.getPrototypeOf(Class);
  if (Base !== View) nameParts(Base);
  if (!Object.hasOwn(Class, 'skin')) return;
  for (const name of namesOf((Class as typeof View).skin?.children ?? [])) {
    Object.defineProperty(Class.prototype, name, {
      get(this: View) {
        return this.partNamed(name);
      },
      configurable: true,
    });
  }
}

/**
 * Sets the properties that a skin gives a part. Pins tie it to its parent, and all others are properties of its class.
 */
export function setProps<K extends Container>(component: K, props: object): K {
  const pins: Record<string, number> = {};
  for (const [key, value] of Object.entries(props)) {
    if (value === undefined) continue;
    if (pinKeys.has(key)) pins[key] = value;
    else (component as Record<string, unknown>)[key] = value;
  }
  if (component instanceof Component && Object.keys(pins).length) component.pin(pins);
  return component;
}

const pinKeys = new Set(['left', 'right', 'top', 'bottom', 'centerX', 'centerY', 'percentWidth', 'percentHeight']);
