import type { Arguments, Json, Procedure, Shape } from '../../backend/define.ts';
import type * as procedures from '../../backend/procedures.ts';

/** The names of the server's procedures. Only types are imported. */
export type Name = keyof typeof procedures;

/** The arguments of a procedure. Nullable ones may be left out. */
export type ArgumentsFor<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer S extends Shape, infer _>
    ? SentArguments<Arguments<S>>
    : never;
}[N];

/** The answer of a procedure, after its way through JSON. */
export type Answer<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer _, infer Told> ? JsonAnswer<Told> : never;
}[N];

/** Procedures that need no arguments. */
export type WithoutArguments = { [One in Name]: object extends ArgumentsFor<One> ? One : never }[Name];

type SentArguments<Args> = {
  [Key in keyof Args as null extends Args[Key] ? Key : never]?: AnyJson<Args[Key]> | undefined;
} & { [Key in keyof Args as null extends Args[Key] ? never : Key]: Args[Key] };

/** The server validates arguments that may be any JSON. */
type AnyJson<Value> = Json extends Value ? unknown : Value;

/** A procedure that returns nothing answers `null`. */
type JsonAnswer<Value> = Value extends void ? null : AsJson<Value>;

type AsJson<Value> = Value extends Date
  ? string
  : Value extends object
    ? { [Key in keyof Value]: AsJson<Value[Key]> }
    : Value;
