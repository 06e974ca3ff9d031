import { Image, StyleSheet } from 'react-native';
import { URI } from '../display/URI';

/** The ornament between two parts of a text. */
export const Separator = () => (
  <Image source={URI.get('separator')} resizeMode="contain" style={styles.separator} />
);

const styles = StyleSheet.create({
  separator: { alignSelf: 'center', width: 300, maxWidth: '90%', height: 50 },
});
