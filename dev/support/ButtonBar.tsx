import { ScrollView } from 'react-native';
import { UIButton } from '../../src/ui/components/UIButton';

/**
 * The title of a button, and what a press does. Most buttons change an option and have its current value as
 * their title.
 */
export type BarButton = readonly [title: string, onPress: () => unknown];

export const ButtonBar = ({ buttons }: { buttons: readonly BarButton[] }) => (
  <ScrollView horizontal>
    {buttons.map(([title, onPress]) => (
      <UIButton key={title} style="PLAIN" title={title} debounceTime={0} onPress={() => void onPress()} />
    ))}
  </ScrollView>
);

/** Returns the value after `value` in the list, and the first one after the last. */
export const next = <T,>(list: readonly T[], value: T): T => list[(list.indexOf(value) + 1) % list.length];
