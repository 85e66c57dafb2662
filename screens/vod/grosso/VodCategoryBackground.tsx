import {StyleSheet, View} from 'react-native';
import {RadialGradientView, ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import type {VodCategory} from '@/components/pages/data/vodCategory';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({image: {width: '100%', height: '100%', opacity: 0.1}});

export function VodCategoryBackground({category}: {category: VodCategory}) {
  const {backgroundImageUrl: uri, backgroundImageColor: backgroundColor, backgroundGradient} = category;
  if (!uri && backgroundGradient)
    return (
      <RadialGradientView
        {...dimensions.gradientBackground}
        colors={backgroundGradient.map(color => ({color}))}
      />
    );
  return (
    <View style={[StyleSheet.absoluteFill, {backgroundColor}]}>
      {uri ? <ZelvoImage source={{uri}} resizeMode="contain" style={styles.image} /> : null}
    </View>
  );
}
