/** Decorates a getter so that it computes its value on the first access and then keeps it. */
export function once<This extends object, Value>(
  getter: (this: This) => Value,
  context: ClassGetterDecoratorContext<This, Value>,
) {
  return function (this: This): Value {
    const value = getter.call(this);
    Object.defineProperty(this, context.name, { value });
    return value;
  };
}
