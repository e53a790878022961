/** Something that the operator can mend, said in one sentence. */
export class OperatorError extends Error {}
