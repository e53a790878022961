import type { Arguments, Json, Procedure, Shape } from '../../backend/define.ts';
import type * as procedures from '../../backend/procedures.ts';

/** The names of the server's procedures. Only types are imported. */
export type Name = keyof typeof procedures;

/** The arguments of a procedure. Nullable ones may be left out. */
export type Given<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer S extends Shape, infer _>
    ? Sent<Arguments<S>>
    : never;
}[N];

/** The answer of a procedure, after its way through JSON. */
export type Answer<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer _, infer Told> ? Received<Told> : never;
}[N];

/** Procedures that need no arguments. */
export type Bare = { [One in Name]: object extends Given<One> ? One : never }[Name];

type Sent<Args> = {
  [Key in keyof Args as null extends Args[Key] ? Key : never]?: Free<Args[Key]> | undefined;
} & { [Key in keyof Args as null extends Args[Key] ? never : Key]: Args[Key] };

/** The server validates arguments that may be any JSON. */
type Free<Value> = Json extends Value ? unknown : Value;

/** A procedure that returns nothing answers `null`. */
type Received<Value> = Value extends void ? null : Arrived<Value>;

type Arrived<Value> = Value extends Date
  ? string
  : Value extends object
    ? { [Key in keyof Value]: Arrived<Value[Key]> }
    : Value;
