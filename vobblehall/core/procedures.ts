import type { Arguments, Json, Procedure, Shape } from '../../backend/define.ts';
import type * as procedures from '../../backend/procedures.ts';

/** What the server's procedures are called, taken from the server itself. Only types come from there. */
export type Name = keyof typeof procedures;

/** What a procedure is given. What may be null may be left out. */
export type Given<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer S extends Shape, infer _>
    ? Sent<Arguments<S>>
    : never;
}[N];

/** What a procedure answers, as it arrives. */
export type Answer<N extends Name> = {
  [One in N]: (typeof procedures)[One] extends Procedure<infer _, infer Told> ? Heard<Told> : never;
}[N];

/** The procedures that can do without being given anything. */
export type Bare = { [One in Name]: object extends Given<One> ? One : never }[Name];

type Sent<Args> = {
  [Key in keyof Args as null extends Args[Key] ? Key : never]?: Free<Args[Key]> | undefined;
} & { [Key in keyof Args as null extends Args[Key] ? never : Key]: Args[Key] };

/** Whatever JSON can say is looked at by the server alone. */
type Free<Value> = Json extends Value ? unknown : Value;

/** Where there is nothing to tell, that arrives as `null`. */
type Heard<Told> = Told extends void ? null : Arrived<Told>;

type Arrived<Told> = Told extends Date
  ? string
  : Told extends object
    ? { [Key in keyof Told]: Arrived<Told[Key]> }
    : Told;
