/** Something that the operator can mend, said in one sentence. */
export class Plain extends Error {}
