export interface PickerOption<Value> {
  readonly value: Value;
  readonly label: string;
}
