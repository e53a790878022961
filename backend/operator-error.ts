/** An error that the operator can fix. Its message is logged without a stack. */
export class OperatorError extends Error {}
