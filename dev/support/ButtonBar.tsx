import { ScrollView } from 'react-native';
import { UIButton } from '../../src/ui/components/UIButton';

/** Each with its title, which tells the present state of what it changes. */
export type BarButton = readonly [title: string, onPress: () => unknown];

export const ButtonBar = ({ buttons }: { buttons: readonly BarButton[] }) => (
  <ScrollView horizontal>
    {buttons.map(([title, onPress]) => (
      <UIButton key={title} style="PLAIN" title={title} debounceTime={0} onPress={() => void onPress()} />
    ))}
  </ScrollView>
);

/** The next one of a list, in a circle. */
export const next = <T,>(list: readonly T[], value: T): T => list[(list.indexOf(value) + 1) % list.length];
